import type { ReminderExtra } from "../../notifications/phone/reminderNotifications";
import { liveItemById } from "../../state/listModel/itemTree";
import { allListsWithBasket } from "../../state/listModel/listRecords";
import { nextReminderOccurrence } from "../occurrences";
import type { ReminderSources } from "../scheduledReminders";

const lastOccurrenceDone = { remindAt: null, clearRemindAt: true, remindEnabled: false };

/**
 * What "Hotovo" on a notification does; null when the notification is out of date. That includes a
 * repeating rule that the in-app tick has moved on already, so no rule takes two steps.
 */
export function planReminderCompletion(state: ReminderSources, extra: ReminderExtra, now: number) {
  const { kind, reminderId, key, occurrenceAt } = extra;
  const isThisOccurrence = (time?: string | null) => Date.parse(time ?? "") === occurrenceAt;
  const list = allListsWithBasket(state).find(({ id }) => id === reminderId);
  const record = kind === "recipe" ? state.recipes.find(({ id }) => id === reminderId) : list;
  if (!kind || !record || record.sharedBy || record.deletedAt) return null;

  if (kind === "item") {
    const item = liveItemById(list?.items, key);
    const isOpen = item && !item.checked && isThisOccurrence(item.occurAt);
    return isOpen ? { kind, id: record.id, itemId: item.id } : null;
  }
  if (!isThisOccurrence(record.remindAt)) return null;
  if (record.locked) return { kind: "locked" as const };
  const remindAt = nextReminderOccurrence(record, now);
  return { kind, id: record.id, patch: remindAt ? { remindAt } : lastOccurrenceDone };
}
