/*
 * Sums up a day relative to today as one line, joining the facts that apply with dots.
 */
import { daysBetween, isoWeekday, isoWeekNumber } from "../../utils/calendarDays";
import { formatWeeksAndDays, formatWorkingDays } from "../../utils/czechDayCounts";
import { workingDaysUntil } from "../../utils/czechHolidays";

/** "12. týden · za 1 týden a 3 dny · 7 pracovních dnů · víkend" */
export function peekFacts(day: Date, today: Date): string {
  const offset = daysBetween(today, day);
  const weeks = formatWeeksAndDays(offset);
  const workingDays = workingDaysUntil(today, day);
  // Facts that don't apply are falsy and get filtered out, so today itself can shrink to just its
  // week number.
  const facts = [
    `${isoWeekNumber(day)}. týden`,
    weeks && `${offset > 0 ? "za" : "před"} ${weeks}`,
    workingDays !== null && formatWorkingDays(workingDays),
    isoWeekday(day) > 5 && "víkend",
  ];
  return facts.filter(Boolean).join(" · ");
}
