import type { ReminderExtra } from "../../notifications/phone/reminderNotifications";
import { nextReminderOccurrence } from "../occurrences";
import { collectReminders, type ReminderSources } from "../scheduledReminders";

const lastOccurrenceDone = { remindAt: null, clearRemindAt: true, remindEnabled: false };

/**
 * What "Hotovo" on a notification does; null when the notification is out of date. That includes a
 * repeating rule that the in-app tick has moved on already, so no rule takes two steps.
 */
export function planReminderCompletion(
  sources: ReminderSources,
  { key, occurrenceAt }: ReminderExtra,
  now: number,
) {
  const reminder = collectReminders(sources).find(({ id }) => id === key);
  if (!reminder || Date.parse(reminder.remindAt) !== occurrenceAt) return null;
  const { kind, id } = reminder;
  if (kind === "item") return { kind, id: reminder.list.id, itemId: id };
  if (reminder.locked) return { kind: "locked" as const };
  const remindAt = nextReminderOccurrence(reminder, now);
  return { kind, id, patch: remindAt ? { remindAt } : lastOccurrenceDone };
}
