import { addDays, addMonths, startOfMonth, startOfWeek } from "./calendarDays";
import { toLocalDateInput } from "./localTime";

export interface MonthCell {
  date: Date;
  key: string;
  inMonth: boolean;
  /** The day of the month. */
  day: number;
}

/** The weeks of a month (0 is January); with `keepTrailing` always six. */
export function monthGrid(year: number, month: number, keepTrailing = false): MonthCell[][] {
  const weeks = weekStarts(new Date(year, month, 1), 0, 5).map((monday) =>
    Array.from({ length: 7 }, (_, weekday) => {
      const date = addDays(monday, weekday);
      const inMonth = date.getMonth() === month;
      return { date, key: toLocalDateInput(date), inMonth, day: date.getDate() };
    }),
  );
  return keepTrailing ? weeks : weeks.filter((week) => week.some(({ inMonth }) => inMonth));
}

/** The Mondays around the anchor's week, oldest first. */
export function weekStarts(anchor: Date | undefined, before: number, after: number): Date[] {
  const monday = startOfWeek(anchor);
  return Array.from({ length: before + after + 1 }, (_, week) =>
    addDays(monday, (week - before) * 7),
  );
}

export function weekStartsForYears(anchor?: Date, years = 5): Date[] {
  const weeks = Math.round(Math.max(1, years || 5) * 53);
  return weekStarts(anchor, weeks, weeks);
}

/** The first and the last of the weeks that overlap the date's month. */
export function monthWeekRange(
  weeks: readonly Date[],
  date?: Date,
): { first: Date; last: Date } | null {
  const start = startOfMonth(date);
  const [firstMonday, end] = [startOfWeek(start), addMonths(start, 1)];
  const overlapping = weeks.filter((week) => week >= firstMonday && startOfWeek(week) < end);
  const [first, last] = [overlapping[0], overlapping.at(-1)];
  return first && last ? { first, last } : null;
}

/** How far to scroll forward to centre an element; one larger than its container aligns at the start. */
export function centreScrollOffset(
  start: number,
  size: number,
  containerStart: number,
  containerSize: number,
): number {
  return start - containerStart - Math.max(0, (containerSize - size) / 2);
}

/** How strongly a day with so many entries is shaded, 0 to 4. */
export function heatLevel(count: number | null | undefined): number {
  if (!count) return 0;
  return count >= 5 ? 4 : Math.min(count, 3);
}
