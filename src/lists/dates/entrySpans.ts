import { deviceCalendarListId } from "../../state/listConstants";
import {
  addDays,
  dayKey,
  daysBetween,
  hourOf,
  isSameDay,
  startOfDay,
} from "../../utils/calendarDays";
import { entryEndDate, toLocalDateInput } from "../../utils/localTime";
import { toDate } from "../../utils/toDate";

/** A list item or a calendar row. */
export interface DatedEntry {
  occurAt?: string | null;
  occurUntil?: string | null;
  allDay?: boolean;
  listId?: string;
}

const maxEntrySpanDays = 366;

/** Midnight of the last day covered. A timed entry that ends at 00:00 ends on the day before. */
export function entryLastDay(entry: DatedEntry): Date | null {
  const end = entryEndDate(entry);
  if (end) return startOfDay(end.getTime() - (entry.allDay ? 0 : 1));
  const start = toDate(entry.occurAt);
  return start && startOfDay(start);
}

export function isMultiDayEntry(entry: DatedEntry): boolean {
  return entryEndDate(entry) !== null && !isSameDay(entry.occurAt, entryLastDay(entry));
}

/** Whether the entry belongs in the all-day lane. */
export function isAllDayEntry(entry: DatedEntry): boolean {
  if (entry.allDay) return true;
  // Rows of phone events have no end, so a start at midnight says nothing about them.
  if (entry.listId === deviceCalendarListId) return false;
  if (entryEndDate(entry)) return isMultiDayEntry(entry);
  const start = toDate(entry.occurAt);
  return start !== null && start.getHours() + start.getMinutes() + start.getSeconds() === 0;
}

const fractionalHour = (date: Date) => date.getHours() + date.getMinutes() / 60;

/** 9:00 to 11:30 as { start: 9, end: 11.5 }; null for an all-day entry or one without an end. */
export function timedSpanHours(entry: DatedEntry): { start: number; end: number } | null {
  const [from, to] = [toDate(entry.occurAt), entryEndDate(entry)];
  if (!from || !to || isAllDayEntry(entry)) return null;
  const start = fractionalHour(from);
  return { start, end: Math.max(start, isSameDay(from, to) ? fractionalHour(to) : 24) };
}

export function splitAllDayEntries<Entry extends DatedEntry>(entries: readonly Entry[]) {
  const allDay: Entry[] = [];
  const timed: Entry[] = [];
  for (const entry of entries) (isAllDayEntry(entry) ? allDay : timed).push(entry);
  return { allDay, timed };
}

export function entryDayKeys(entry: DatedEntry): string[] {
  const [start, last] = [toDate(entry.occurAt), entryLastDay(entry)];
  if (!start || !last) return [];
  const length = Math.min(daysBetween(start, last) + 1, maxEntrySpanDays);
  return Array.from({ length }, (_, days) => toLocalDateInput(addDays(start, days)));
}

/** The entries that touch [from, to). One within a single day is placed by its start alone. */
export function entriesInRange<Entry extends DatedEntry>(
  entries: readonly Entry[],
  from: Date,
  to: Date,
): Entry[] {
  return entries.filter((entry) => {
    const start = toDate(entry.occurAt);
    if (!start || start >= to) return false;
    if (start >= from) return true;
    const last = isMultiDayEntry(entry) && entryLastDay(entry);
    return last ? addDays(last, 1) > from : false;
  });
}

export function entriesByHour<Entry extends DatedEntry>(entries: readonly Entry[]) {
  const hours = Array.from({ length: 24 }, (_, hour) => ({ hour, items: [] as Entry[] }));
  for (const entry of entries) hours[hourOf(entry.occurAt) ?? -1]?.items.push(entry);
  return hours;
}

/** By the day of their start, earliest day first. */
export function groupEntriesByDay<Entry extends DatedEntry>(entries: readonly Entry[]) {
  const days = new Map<string, { key: string; date: Date; items: Entry[] }>();
  for (const entry of entries) {
    const date = toDate(entry.occurAt);
    const key = dayKey(date);
    if (!date || !key) continue;
    if (!days.has(key)) days.set(key, { key, date, items: [] });
    days.get(key)?.items.push(entry);
  }
  return [...days.values()].sort((a, b) => (a.key < b.key ? -1 : 1));
}
