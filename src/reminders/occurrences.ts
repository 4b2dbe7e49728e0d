import { repeatOf } from "../lists/dates/deadline";
import type { ReminderRule } from "../state/types";
import { addDays, addMonths, isoWeekday } from "../utils/calendarDays";
import { toDate } from "../utils/toDate";

/** A rule that is further behind catches up over several calls. */
const maxSteps = 1000;

export const leadMsOf = (rule: ReminderRule) => (Number(rule.remindLeadMinutes) || 0) * 60_000;

/** The occurrence after `date`, at the same wall-clock time; null for a rule that does not repeat. */
export function advanceRepeat(
  date: Date,
  { kind, interval, weekdays }: ReturnType<typeof repeatOf>,
): Date | null {
  switch (kind) {
    case "daily":
      return addDays(date, interval);
    case "weekly": {
      // The next listed day of this Monday-to-Sunday week, else the first one so many weeks on.
      const weekday = isoWeekday(date);
      const later = weekdays.find((day) => day > weekday);
      if (later) return addDays(date, later - weekday);
      const first = weekdays[0] ?? weekday;
      // From a start on an unlisted day, the first listed day comes without waiting out the interval.
      const weeks = !weekdays.length || weekdays.includes(weekday) ? interval : 1;
      return addDays(date, 7 * weeks + first - weekday);
    }
    case "monthly": {
      const lastDay = addDays(addMonths(date, interval + 1), -1);
      const next = new Date(date);
      next.setFullYear(
        lastDay.getFullYear(),
        lastDay.getMonth(),
        Math.min(date.getDate(), lastDay.getDate()),
      );
      return next;
    }
    case "none":
      return null;
  }
}

/**
 * A rule's occurrences around `now`, in ms: the latest that has fired, if any has, and the
 * first `count` of those still to fire. The end day limits all but the stored occurrence.
 */
export function occurrencesAround(rule: ReminderRule, now: number, count = 1) {
  const repeat = repeatOf(rule);
  const lead = leadMsOf(rule);
  const until = toDate(rule.remindRepeatUntil)?.getTime() ?? Number.POSITIVE_INFINITY;
  let fired: number | null = null;
  const coming: number[] = [];

  let date = toDate(rule.remindAt);
  for (let step = 0; date && coming.length < count && step <= maxSteps; step++) {
    const time = date.getTime();
    if (time - lead > now) coming.push(time);
    else fired = time;
    date = advanceRepeat(date, repeat);
    date?.setMilliseconds(0);
    if (date && !(date.getTime() <= until)) break;
  }
  return { fired, coming };
}

/**
 * Whether the rule has an occurrence at this time. Of a repeating rule the stored occurrence may be an
 * earlier or a later one: it moves on, and a merge may bring it back.
 */
export function isOccurrence(rule: ReminderRule, time: number): boolean {
  const stored = toDate(rule.remindAt)?.getTime();
  if (stored === undefined) return false;
  const remindAt = new Date(Math.min(stored, time)).toISOString();
  const end = Math.max(stored, time);
  return occurrencesAround({ ...rule, remindAt, remindLeadMinutes: 0 }, end).fired === end;
}

/** The first occurrence after the stored one that fires after `now`, as ISO text. */
export function nextReminderOccurrence(rule: ReminderRule, now: number): string | null {
  const stored = toDate(rule.remindAt)?.getTime();
  const next = occurrencesAround(rule, now, 2).coming.find((time) => time !== stored);
  return next === undefined ? null : new Date(next).toISOString();
}
