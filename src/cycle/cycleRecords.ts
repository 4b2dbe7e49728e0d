/*
 * Brings stored cycle settings and logs into one complete shape, with null for what is missing and
 * numbers kept within limits. The day calculations rely on this: lengths are usable in arithmetic,
 * and a log has a day key that can be compared as text. It also holds the limits, the moods and
 * the helpers for reading a day and the device's time zone.
 */
import { defaultAppState } from "../state/defaultAppState";
import type { CycleLog, CycleSettings } from "../state/types";
import { dayKey, startOfDay, toLocalDate } from "../utils/calendarDays";
import { clampRounded } from "../utils/clampRounded";
import { isRecord } from "../utils/isRecord";
import type { DateInput } from "../utils/toDate";

/**
 * The shortest cycle equals the 14 days counted back from its end to the ovulation, so the
 * ovulation index of a normalized cycle starts at 0.
 */
export const cycleLimits = Object.freeze({
  cycleLengthMin: 14,
  cycleLengthMax: 60,
  cycleLengthDefault: 28,
  periodLengthMin: 1,
  periodLengthMax: 15,
  periodLengthDefault: 5,
  notifyHourMin: 0,
  notifyHourMax: 23,
  notifyHourDefault: 9,
});

export const cycleNoteMaxLength = 500;

export const cycleMoods = [
  { id: "neutral", label: "Neutrální", emoji: "😐" },
  { id: "happy", label: "Dobrá", emoji: "😊" },
  { id: "sad", label: "Smutná", emoji: "😢" },
  { id: "irritable", label: "Podrážděná", emoji: "😤" },
  { id: "anxious", label: "Úzkost", emoji: "😰" },
  { id: "tired", label: "Unavená", emoji: "😴" },
  { id: "energetic", label: "Energie", emoji: "⚡" },
] as const;

/** A log with every field present. */
export type DayLog = Required<CycleLog>;

/** What the user writes down about a day. */
export type CycleDiary = Pick<DayLog, "isPeriod" | "painLevel" | "mood" | "note">;

const cycleSettingsDefaults = { ...defaultAppState.cycleSettings, notifyTimeZone: null };

/** Local midnight of a date, a day key or another date text. */
export function parseCycleDay(value: DateInput): Date | null {
  const date = toLocalDate(value);
  // An unreadable value passes through as null, which callers use to fall back or to return
  // nothing.
  return date && startOfDay(date);
}

/**
 * The name picks three limits at once, so each setting needs its Min, Max and Default entry in
 * cycleLimits.
 */
function clampSetting(name: "cycleLength" | "periodLength" | "notifyHour", value: unknown): number {
  const [min, max] = [cycleLimits[`${name}Min`], cycleLimits[`${name}Max`]];
  return clampRounded(value, min, max, cycleLimits[`${name}Default`]);
}

export function normalizeCycleSettings(
  stored: (Partial<CycleSettings> & { id?: number | string }) | null | undefined,
): Required<CycleSettings> {
  // Stored fields override the defaults, even when they are undefined; hence the null fallbacks
  // and clamping below. A null or undefined record simply leaves the defaults.
  const settings = { ...cycleSettingsDefaults, ...stored };
  return {
    ...settings,
    isEnabled: Boolean(settings.isEnabled),
    lastPeriodStart: settings.lastPeriodStart ?? null,
    cycleLengthDays: clampSetting("cycleLength", settings.cycleLengthDays),
    periodLengthDays: clampSetting("periodLength", settings.periodLengthDays),
    notifyPeriodStart: Boolean(settings.notifyPeriodStart),
    notifyOvulation: Boolean(settings.notifyOvulation),
    notifyPeriodHour: clampSetting("notifyHour", settings.notifyPeriodHour),
    notifyOvulationHour: clampSetting("notifyHour", settings.notifyOvulationHour),
    serverId: settings.serverId ?? settings.id ?? null,
  };
}

/** Null without a readable day. Older logs have the server's capitalised field names. */
export function normalizeCycleLog(stored: unknown): DayLog | null {
  if (!isRecord(stored)) return null;
  // Only the first letter is lowered, so PainLevel becomes painLevel. If a log has both spellings,
  // the later entry wins.
  const log: Partial<CycleLog> = Object.fromEntries(
    Object.entries(stored).map(([name, value]) => [
      name.charAt(0).toLowerCase() + name.slice(1),
      value,
    ]),
  );
  // Both date and dayKey get this same key, so lookups by day don't depend on how the date was
  // stored.
  const day = dayKey(log.date);
  if (!day) return null;
  return {
    id: String(log.id ?? `cycle-${day}`),
    serverId: log.serverId ?? null,
    date: day,
    dayKey: day,
    isPeriod: log.isPeriod ?? null,
    painLevel: log.painLevel ?? null,
    mood: log.mood ?? null,
    note: log.note ?? null,
  };
}

export function normalizeCycleLogs(stored: readonly unknown[]): DayLog[] {
  // Unreadable logs are dropped without an error. Order and repeated days are kept.
  return stored.flatMap((log) => normalizeCycleLog(log) ?? []);
}

export function deviceTimeZone(): string | null {
  try {
    // An empty zone name becomes null too, so callers need to test for null only.
    return new Intl.DateTimeFormat().resolvedOptions().timeZone || null;
  } catch {
    return null;
  }
}
