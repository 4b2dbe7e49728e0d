import {
  addDays,
  addMonths,
  daysBetween,
  startOfMonth,
  startOfWeek,
} from "../../utils/calendarDays";

/*
 * The week and month views are strips of equally large weeks around the date that they jumped to, so
 * what is in view follows from the scroll offset. Positions are counted in weeks.
 */

/** About five years. */
export const weeksEachWay = 265;
export const stripWeeks = 2 * weeksEachWay + 1;

export interface StripViewport {
  start: number;
  size: number;
}

export function mondayAt(centre: Date, index: number): Date {
  return addDays(startOfWeek(centre), 7 * (index - weeksEachWay));
}

/** Where the viewport starts when the centre's month is centred, or aligned at its top if too high. */
export function monthStart(centre: Date, viewportSize: number): number {
  const indexOf = (day: Date) => daysBetween(mondayAt(centre, 0), startOfWeek(day)) / 7;
  const first = indexOf(startOfMonth(centre));
  const rows = indexOf(addDays(addMonths(centre, 1), -1)) + 1 - first;
  return first - Math.max(0, (viewportSize - rows) / 2);
}

const monthHysteresis = 1.32;

/** The month that covers most of the viewport; the current one stays until it is clearly beaten. */
export function visibleMonth(centre: Date, { start, size }: StripViewport, current: Date): Date {
  const shares = new Map<number, number>();
  for (let index = Math.floor(start); index < start + size; index++) {
    const shown = Math.min(index + 1, start + size) - Math.max(index, start);
    const monday = mondayAt(centre, index);
    for (let weekday = 0; weekday < 7; weekday++) {
      const month = startOfMonth(addDays(monday, weekday)).getTime();
      shares.set(month, (shares.get(month) ?? 0) + shown);
    }
  }
  const [leader] = [...shares].sort((a, b) => b[1] - a[1]);
  const toBeat = monthHysteresis * (shares.get(current.getTime()) ?? 0);
  return leader && leader[1] > toBeat ? new Date(leader[0]) : current;
}

/** The sides of a day's cell that lie on the outline of its month. */
export function monthEdges(date: Date): string {
  const leavesMonth = (days: number) => addDays(date, days).getMonth() !== date.getMonth();
  const edges = [
    leavesMonth(-7) && "top",
    leavesMonth(7) && "bottom",
    (date.getDay() === 1 || leavesMonth(-1)) && "left",
    (date.getDay() === 0 || leavesMonth(1)) && "right",
  ];
  return edges.filter(Boolean).join(" ");
}
