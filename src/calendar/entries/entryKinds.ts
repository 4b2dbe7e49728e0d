import { isCycleEntry } from "../../cycle/cycleEntries";
import type { CalendarEntry } from "../../lists/dates/calendarEntry";
import { deviceCalendarListId } from "../../state/listConstants";

// Kept out of `calendar/phone`, so that a view can tell the kinds apart without importing it.

export function isDeviceCalendarItem(entry: CalendarEntry): boolean {
  return entry.listId === deviceCalendarListId;
}

export function isDeviceHolidayItem(
  entry: CalendarEntry & { deviceEvent?: { holiday?: boolean } },
): boolean {
  return isDeviceCalendarItem(entry) && Boolean(entry.deviceEvent?.holiday);
}

export function isListItemEntry(entry: CalendarEntry): boolean {
  return !isCycleEntry(entry) && !isDeviceCalendarItem(entry);
}

/** List items and ordinary phone events. Cycle days and holidays only shade their day. */
export function taskEntries(entries: readonly CalendarEntry[]): CalendarEntry[] {
  return entries.filter((entry) => !isCycleEntry(entry) && !isDeviceHolidayItem(entry));
}

/** A React key: ids are unique only within a list. */
export const entryKey = ({ listId, id }: CalendarEntry) => `${listId}/${id}`;
