/*
 * Defines the calendar's views and the date arithmetic and labels that go with them. The view ids
 * come from one constant list, from which the types are derived, and the switches over
 * `PeriodView` handle each period.
 */
import { addDays, addMonths, startOfWeek } from "../../utils/calendarDays";
import { formatLongWeekdayDate } from "../../utils/czechFormats";
import { monthNames, weekRangeMonthNames } from "../../utils/czechNames";

export const calendarViews = [
  { id: "list", label: "Seznam" },
  { id: "day", label: "Den" },
  { id: "week", label: "Týden" },
  { id: "month", label: "Měsíc" },
  { id: "year", label: "Rok" },
] as const;

export type CalendarViewId = (typeof calendarViews)[number]["id"];
export type PeriodView = Exclude<CalendarViewId, "list">;

/**
 * An unknown id falls back to the list, so a stored value needs no check beforehand.
 */
export function calendarViewOf(stored: string): CalendarViewId {
  return calendarViews.find(({ id }) => id === stored)?.id ?? "list";
}

/** "6.–12. říjen", or "30. března – 5. dubna" */
export function weekRangeLabel(date: Date): string {
  const monday = startOfWeek(date);
  const sunday = addDays(monday, 6);
  const withMonth = (day: Date) => `${day.getDate()}. ${weekRangeMonthNames[day.getMonth()]}`;
  return monday.getMonth() === sunday.getMonth()
    ? `${monday.getDate()}.–${sunday.getDate()}. ${monthNames[monday.getMonth()]}`
    : `${withMonth(monday)} – ${withMonth(sunday)}`;
}

export function boardNavLabel(view: PeriodView, date: Date): string {
  switch (view) {
    case "day":
      return formatLongWeekdayDate(date);
    case "week":
      // The year is taken from Sunday, so 28 December to 3 January is labelled 2027.
      return `${weekRangeLabel(date)} ${addDays(startOfWeek(date), 6).getFullYear()}`;
    case "month":
      return `${monthNames[date.getMonth()]} ${date.getFullYear()}`;
    case "year":
      return `${date.getFullYear()}`;
  }
}

/** The date so many of the view's periods later. */
export function stepPeriod(view: PeriodView, date: Date, steps: number): Date {
  switch (view) {
    case "day":
      return addDays(date, steps);
    case "week":
      // Starts from Monday, so stepping from any weekday lands on a Monday.
      return addDays(startOfWeek(date), 7 * steps);
    case "month":
      return addMonths(date, steps);
    case "year": {
      const month = addMonths(date, 12 * steps);
      // `addMonths` lands on the first of the month, so the day is added back: 29 February 2028
      // gives 1 February 2029 plus 28 days, which is 1 March.
      const sameDay = addDays(month, date.getDate() - 1);
      // 29 February stays in February.
      return sameDay.getMonth() === month.getMonth() ? sameDay : addDays(sameDay, -1);
    }
  }
}
