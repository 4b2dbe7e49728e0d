import { toLocalDateInput, twoDigits } from "./localTime";
import { type DateInput, toDate } from "./toDate";

/*
 * Arithmetic of local calendar days; weeks begin on Monday. A day has 23 or 25 hours at a DST
 * change, so days are added by the calendar and differences are rounded. Every function here parses
 * a day key "YYYY-MM-DD" as a local day.
 */

type Moment = Date | string | number;

const dayMs = 86_400_000;
const dayKeyPattern = /^\d{4}-\d{2}-\d{2}$/;

/** Like `toDate`, but a day key means local midnight. */
export function toLocalDate(value: DateInput): Date | null {
  const isDayKey = typeof value === "string" && dayKeyPattern.test(value);
  return toDate(isDayKey ? `${value}T00:00` : value);
}

const copyOf = (date: Moment) => toLocalDate(date) ?? new Date(Number.NaN);

/** "2026-03-05". Such keys sort by time. */
export function dayKey(date: DateInput): string | null {
  return toLocalDateInput(toLocalDate(date)) || null;
}

export function hourOf(date: DateInput): number | null {
  return toLocalDate(date)?.getHours() ?? null;
}

/** "07:00" */
export const hourLabel = (hour: number) => `${twoDigits(hour)}:00`;

/** 1 is Monday and 7 Sunday; an invalid date counts as Monday. */
export function isoWeekday(date: DateInput): number {
  return (toLocalDate(date)?.getDay() ?? 1) || 7;
}

export function startOfDay(date: Moment = new Date()): Date {
  const start = copyOf(date);
  start.setHours(0, 0, 0, 0);
  return start;
}

export function startOfWeek(date: Moment = new Date()): Date {
  return addDays(startOfDay(date), 1 - isoWeekday(date));
}

export function startOfMonth(date: Moment = new Date()): Date {
  return addMonths(startOfDay(date), 0);
}

export function startOfYear(date: Moment = new Date()): Date {
  return new Date(copyOf(date).getFullYear(), 0, 1);
}

/** 23:59:59 of the local day, as an ISO string. */
export function dayEndIso(day: string): string | null {
  const end = toLocalDate(day);
  end?.setHours(23, 59, 59, 0);
  return end?.toISOString() ?? null;
}

export function addDays(date: Moment, days: number): Date {
  const moved = copyOf(date);
  moved.setDate(moved.getDate() + days);
  return moved;
}

/** Always the first day of the target month. */
export function addMonths(date: Moment, months: number): Date {
  const moved = copyOf(date);
  moved.setMonth(moved.getMonth() + months, 1);
  return moved;
}

export function addYears(date: Moment, years: number): Date {
  const moved = copyOf(date);
  moved.setFullYear(moved.getFullYear() + years);
  return moved;
}

export function isSameDay(a: DateInput, b: DateInput): boolean {
  const key = dayKey(a);
  return key !== null && key === dayKey(b);
}

export const isToday = (date: DateInput) => isSameDay(date, new Date());

/** Negative when `to` is the earlier day. */
export function daysBetween(from: Moment, to: Moment): number {
  return Math.round((startOfDay(to).getTime() - startOfDay(from).getTime()) / dayMs);
}

export function isoWeekNumber(date: Moment): number {
  const monday = startOfWeek(date);
  // A week belongs to the year of its Thursday, and 4 January is always in the first week.
  const firstMonday = startOfWeek(new Date(addDays(monday, 3).getFullYear(), 0, 4));
  return 1 + daysBetween(firstMonday, monday) / 7;
}
