import { cycleKindTint } from "../../cycle/cycleEntries";
import type { CalendarEntry } from "../../lists/dates/calendarEntry";
import { isAllDayEntry, timedSpanHours } from "../../lists/dates/entrySpans";
import { monthTitle } from "../../state/budgetMonth";
import { addDays, isSameDay, startOfMonth, startOfWeek } from "../../utils/calendarDays";
import { capitalize } from "../../utils/capitalize";
import { formatShortTime } from "../../utils/czechFormats";
import { monthNames } from "../../utils/czechNames";
import type { CalendarDay } from "../entries/dayMap";
import { spanColumns } from "../entries/weekLayout";

export type CalendarViewName = "list" | "week" | "month";

const monthName = (date: Date) => capitalize(monthNames[date.getMonth()] ?? "");

export function weekLabel(date: Date): string {
  const monday = startOfWeek(date);
  const sunday = addDays(monday, 6);
  if (monday.getMonth() === sunday.getMonth()) return monthTitle(monday);
  const inOneYear = monday.getFullYear() === sunday.getFullYear();
  return `${inOneYear ? monthName(monday) : monthTitle(monday)} – ${monthTitle(sunday)}`;
}

/** "9:00" or "9:00–10:30"; null for an all-day entry. */
export function entryTimeText(entry: CalendarEntry): string | null {
  if (isAllDayEntry(entry)) return null;
  const start = formatShortTime(entry.occurAt);
  return timedSpanHours(entry) ? `${start}–${formatShortTime(entry.occurUntil)}` : start || null;
}

export function dayShade({ cycleKind, holiday }: CalendarDay, withHoliday = true) {
  if (cycleKind) return `${cycleKindTint(cycleKind)}80`;
  return holiday && withHoliday ? "#E3F4E8" : undefined;
}

/** The first of the preferred days that the page shows, else the page's first day. */
export function dayForNewTask(view: CalendarViewName, cursor: Date, preferred: Date[]): Date {
  const startOfPage = view === "week" ? startOfWeek : startOfMonth;
  const first = startOfPage(cursor);
  return preferred.find((day) => isSameDay(startOfPage(day), first)) ?? first;
}

const chipPx = 24;
const cellChromePx = 37;

/** How many chips a month cell of this height shows; on overflow the last line is "+N další". */
export function chipsShown(events: number, cellHeight: number | null): number {
  const lines = cellHeight ? Math.max(1, Math.floor((cellHeight - cellChromePx) / chipPx)) : 3;
  return events > lines ? lines - 1 : events;
}

/** A day's timed entries in hours, side by side where they overlap. One without an end fills its hour. */
export function timedBlocks(events: readonly CalendarEntry[]) {
  return spanColumns(
    events
      .filter((entry) => !isAllDayEntry(entry))
      .map((entry) => {
        const hour = new Date(entry.occurAt).getHours();
        return { entry, ...(timedSpanHours(entry) ?? { start: hour, end: hour + 1 }) };
      }),
  );
}

/** Lines for a block's name: three fit into an hour, and the time takes one. */
export const nameLines = (hours: number) => Math.max(1, Math.floor(hours * 3) - 1);

/** 7 to 20, widened to hold every block. */
export function shownHours(blocks: readonly { start: number; end: number }[]): number[] {
  const first = Math.min(7, ...blocks.map(({ start }) => Math.floor(start)));
  const last = Math.min(23, Math.max(20, ...blocks.map(({ end }) => Math.ceil(end) - 1)));
  return Array.from({ length: last - first + 1 }, (_, index) => first + index);
}
