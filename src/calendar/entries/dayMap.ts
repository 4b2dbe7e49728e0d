import type { CycleKind } from "../../cycle/cycleDays";
import { isCycleEntry, isCycleShadeOnly } from "../../cycle/cycleEntries";
import type { CalendarEntry } from "../../lists/dates/calendarEntry";
import {
  entriesInRange,
  entryDayKeys,
  groupEntriesByDay,
  isAllDayEntry,
} from "../../lists/dates/entrySpans";
import { addDays } from "../../utils/calendarDays";
import { isDeviceHolidayItem } from "./entryKinds";

export interface CalendarDay {
  /** All-day entries first, then by start. Without holidays and without cycle days that have no diary. */
  events: CalendarEntry[];
  cycleKind: CycleKind | null;
  /** The name of a holiday from a phone calendar. */
  holiday: string | null;
}

export const emptyDay: CalendarDay = { events: [], cycleKind: null, holiday: null };

const kindsByStrength: CycleKind[] = ["period", "ovulation", "fertile"];

function strongerCycleKind(a: CycleKind | null, b: CycleKind | null): CycleKind | null {
  return kindsByStrength.find((kind) => kind === a || kind === b) ?? null;
}

function compareDayEvents(a: CalendarEntry, b: CalendarEntry): number {
  const byLane = Number(isAllDayEntry(b)) - Number(isAllDayEntry(a));
  return byLane || Date.parse(a.occurAt) - Date.parse(b.occurAt);
}

/** By day key. An entry is listed on every day that it covers. */
export function calendarDayMap(entries: readonly CalendarEntry[]): Map<string, CalendarDay> {
  const days = new Map<string, CalendarDay>();
  for (const entry of entries) {
    for (const key of entryDayKeys(entry)) {
      const day = days.get(key) ?? { ...emptyDay, events: [] };
      days.set(key, day);
      if (isCycleEntry(entry)) day.cycleKind = strongerCycleKind(day.cycleKind, entry.cycleKind);
      if (isDeviceHolidayItem(entry)) day.holiday = entry.name;
      else if (!isCycleShadeOnly(entry)) day.events.push(entry);
    }
  }
  for (const day of days.values()) day.events.sort(compareDayEvents);
  return days;
}

/** The rows of the day sheet. Holidays are among them: a touch screen shows no tooltip to name one. */
export function entriesOnDay(entries: readonly CalendarEntry[], day: Date): CalendarEntry[] {
  return entriesInRange(entries, day, addDays(day, 1))
    .filter((entry) => !isCycleShadeOnly(entry))
    .sort(compareDayEvents);
}

/** The days of the list view: each entry on its first day only, in the order of `calendarDayMap`. */
export function agendaDays(entries: readonly CalendarEntry[]) {
  const days = groupEntriesByDay(entries.filter((entry) => !isCycleShadeOnly(entry)));
  for (const { items } of days) items.sort(compareDayEvents);
  return days;
}
