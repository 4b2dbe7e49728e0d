/*
 * Turns cycle settings and diary logs into per-day information for a range of days. The count
 * starts from an anchor day, repeats by remainder for each day after it, and is then overlaid with
 * what the diary says. Logs must already be normalized, because their day keys serve as set
 * members and map keys. Everything here is computed from the arguments, with no state kept between
 * calls.
 */
import type { CycleSettings } from "../state/types";
import { addDays, daysBetween } from "../utils/calendarDays";
import { toLocalDateInput } from "../utils/localTime";
import type { DateInput } from "../utils/toDate";
import { type DayLog, normalizeCycleSettings, parseCycleDay } from "./cycleRecords";

export type CycleKind = "period" | "fertile" | "ovulation";

export interface CycleDayInfo {
  /**
   * Null on a day that is neither in a period nor near an ovulation, and on unmarked days before
   * the anchor.
   */
  kind: CycleKind | null;
  /** From 1; null before the first known period. */
  cycleDay: number | null;
  cycleLength: number | null;
  periodLength: number | null;
  periodDay: number | null;
  /** Negative before the ovulation. */
  daysToOvulation: number | null;
  painLevel: number | null;
  mood: string | null;
  note: string | null;
  /**
   * The isPeriod of the log: true marks the day, false clears a predicted period, null leaves the
   * prediction alone.
   */
  isPeriodOverride: boolean | null;
  log: DayLog | null;
}

const emptyCycleDayInfo: CycleDayInfo = {
  kind: null,
  cycleDay: null,
  cycleLength: null,
  periodLength: null,
  periodDay: null,
  daysToOvulation: null,
  painLevel: null,
  mood: null,
  note: null,
  isPeriodOverride: null,
  log: null,
};

type Logs = readonly DayLog[];

const lutealPhaseDays = 14;
const fertileDays = 5;

/** The cycle day of the ovulation, counted from 0. */
export const ovulationIndex = (cycleLength: number) => Math.max(0, cycleLength - lutealPhaseDays);

function markedDays(logs: Logs): Date[] {
  // The set folds several logs of one day into one key. Sorting is by text, so keys have to sort
  // in date order.
  const keys = new Set(logs.filter(({ isPeriod }) => isPeriod === true).map((log) => log.dayKey));
  return [...keys].sort().flatMap((key) => parseCycleDay(key) ?? []);
}

/** The first day of each run of marked days, oldest first. */
export function periodStartsFromLogs(logs: Logs): Date[] {
  // Marks on the 1st, 2nd and 4th give two starts, the 1st and the 4th, since a single unmarked
  // day already ends a run.
  return markedDays(logs).filter((day, position, days) => {
    const previous = days[position - 1];
    return !previous || daysBetween(previous, day) > 1;
  });
}

/** The day from which cycles are counted. */
export function cycleAnchor(settings: CycleSettings, logs: Logs): Date | null {
  // The stored start wins over the diary here, even when the diary has a later run.
  return parseCycleDay(settings.lastPeriodStart) ?? periodStartsFromLogs(logs).at(-1) ?? null;
}

/** The start of the last period once the diary has been taken into account. */
export function derivedLastPeriodStart(settings: CycleSettings, logs: Logs): Date | null {
  const stored = parseCycleDay(settings.lastPeriodStart);
  const logged = periodStartsFromLogs(logs).at(-1) ?? null;
  if (!stored || !logged) return stored ?? logged;
  // Positive when the diary's latest run starts after the stored start.
  const shift = daysBetween(stored, logged);
  const isWithinPeriod = Math.abs(shift) < normalizeCycleSettings(settings).periodLengthDays;
  // With a 5-day period stored on the 10th, a run from the 8th moves the start back to the 8th,
  // while one from the 1st is too old and the 10th stays.
  if (shift <= 0) return isWithinPeriod ? logged : stored;
  // Stored on the 10th, with marks on the 10th and 13th: the 13th only resumes the same period, so
  // the 10th stays. Without a mark from the 10th to the 12th, the 13th becomes the start.
  const isGapInPeriod =
    isWithinPeriod && markedDays(logs).some((day) => day >= stored && day < logged);
  return isGapInPeriod ? stored : logged;
}

/**
 * Needs normalized settings, as the cycle length is a divisor. Day 30 after the anchor in a 28-day
 * cycle has index 2, so cycle day 3, period day 3 and 12 days before the ovulation.
 */
function predictedDay(settings: CycleSettings, daysSinceAnchor: number): CycleDayInfo {
  if (daysSinceAnchor < 0) return { ...emptyCycleDayInfo };
  const cycleLength = settings.cycleLengthDays;
  // Leaves at least one day outside the period: a 15-day period in a 14-day cycle is cut to 13.
  const periodLength = Math.min(settings.periodLengthDays, cycleLength - 1);
  const index = daysSinceAnchor % cycleLength;
  const daysToOvulation = index - ovulationIndex(cycleLength);
  const isPeriod = index < periodLength;
  return {
    ...emptyCycleDayInfo,
    kind: isPeriod ? "period" : fertilityKind(daysToOvulation),
    cycleDay: index + 1,
    cycleLength,
    periodLength,
    periodDay: isPeriod ? index + 1 : null,
    daysToOvulation,
  };
}

function fertilityKind(daysToOvulation: number): CycleKind | null {
  // In a 28-day cycle, cycle days 10 to 14 are fertile, and days 15 and 16 both count as
  // ovulation.
  if (daysToOvulation < -fertileDays || daysToOvulation > 1) return null;
  return daysToOvulation < 0 ? "fertile" : "ovulation";
}

interface CycleRange {
  settings: CycleSettings;
  logs: Logs;
  /** Both inclusive. */
  from: DateInput;
  to: DateInput;
}

/** The prediction with the diary laid over it, by day key in day order. */
export function cycleDayMap({ logs, from, to, ...range }: CycleRange): Map<string, CycleDayInfo> {
  const days = new Map<string, CycleDayInfo>();
  const settings = normalizeCycleSettings(range.settings);
  const [anchor, first, last] = [
    cycleAnchor(settings, logs),
    parseCycleDay(from),
    parseCycleDay(to),
  ];
  // Disabled tracking, no anchor or an unreadable bound gives an empty map, not an error.
  if (!settings.isEnabled || !anchor || !first || !last) return days;
  const logsByDay = new Map(logs.map((log) => [log.dayKey, log]));

  const infoOn = (day: Date): CycleDayInfo => {
    const predicted = predictedDay(settings, daysBetween(anchor, day));
    const log = logsByDay.get(toLocalDateInput(day));
    if (!log) return predicted;
    const { isPeriod, painLevel, mood, note } = log;
    const info = { ...predicted, log, painLevel, mood, note, isPeriodOverride: isPeriod };
    if (isPeriod === null) return info;
    // A denied period day loses its period kind, but a fertile or ovulation day keeps its own.
    if (!isPeriod)
      return { ...info, kind: info.kind === "period" ? null : info.kind, periodDay: null };
    // A marked day outside the prediction continues the count of the day before it.
    const periodDay = info.periodDay ?? (infoOn(addDays(day, -1)).periodDay ?? 0) + 1;
    return { ...info, kind: "period", periodDay };
  };

  // Steps by calendar day from the first day. When the range is reversed the count is negative and
  // the map stays empty.
  for (let passed = 0, count = daysBetween(first, last); passed <= count; passed++) {
    const day = addDays(first, passed);
    days.set(toLocalDateInput(day), infoOn(day));
  }
  return days;
}
