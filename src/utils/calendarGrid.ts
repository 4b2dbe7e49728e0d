import { addDays, startOfWeek } from "./calendarDays";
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
function weekStarts(anchor: Date | undefined, before: number, after: number): Date[] {
  const monday = startOfWeek(anchor);
  return Array.from({ length: before + after + 1 }, (_, week) =>
    addDays(monday, (week - before) * 7),
  );
}

/** The heat map level, 0 to 4, of a day with this many entries. */
export function heatLevel(count: number | null | undefined): number {
  if (!count) return 0;
  return count >= 5 ? 4 : Math.min(count, 3);
}
