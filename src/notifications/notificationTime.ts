import { clientIdTime } from "../state/ids";
import type { NotificationEntry } from "../state/types";
import { isSameDay, startOfWeek } from "../utils/calendarDays";
import { formatShortWeekdayDateTime } from "../utils/czechFormats";
import { notificationGroupToday, notificationWhenNow } from "./notificationFeed";

/** The stored `when` and `group` say "today" for ever, so they are derived from the time in the id. */
export function asSeenAt(entry: NotificationEntry, now: number): NotificationEntry {
  const time = clientIdTime(entry.id, "n");
  if (time === null) return entry;
  if (isSameDay(time, now)) {
    return { ...entry, when: notificationWhenNow(new Date(time)), group: notificationGroupToday };
  }
  const group = time >= startOfWeek(now).getTime() ? "week" : "older";
  return { ...entry, when: formatShortWeekdayDateTime(time), group };
}
