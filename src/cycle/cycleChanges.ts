import type { AppState, CycleSettings } from "../state/types";
import { serverFields } from "../sync/payloads/fields";
import type { StateChange } from "../sync/pendingChanges";
import { cycleLogOp } from "../sync/recordOps";
import { makeSingletonOp } from "../sync/syncOp";
import { dayKey } from "../utils/calendarDays";
import type { DateInput } from "../utils/toDate";
import { derivedLastPeriodStart } from "./cycleDays";
import {
  type CycleDiary,
  normalizeCycleLog,
  normalizeCycleLogs,
  normalizeCycleSettings,
} from "./cycleRecords";

export function setGender(state: AppState, value: string | null): StateChange {
  const gender = value === "female" || value === "male" ? value : null;
  return {
    state: { ...state, auth: { ...state.auth, user: { ...state.auth.user, gender } } },
    ops: [makeSingletonOp("gender", "upsert", { gender })],
  };
}

/** The server replaces its whole record, so every change sends all settings. */
export function setCycleSettings(
  state: AppState,
  patch: Partial<CycleSettings>,
  timeZone: string | null,
): StateChange {
  const settings = normalizeCycleSettings({ ...state.cycleSettings, ...patch });
  settings.periodLengthDays = Math.min(settings.periodLengthDays, settings.cycleLengthDays - 1);
  settings.notifyTimeZone = timeZone ?? settings.notifyTimeZone;
  const model = {
    ...serverFields(settings, "isEnabled", "cycleLengthDays", "periodLengthDays", "notifyTimeZone"),
    ...serverFields(settings, "notifyPeriodStart", "notifyPeriodHour"),
    ...serverFields(settings, "notifyOvulation", "notifyOvulationHour"),
    lastPeriodStart: settings.lastPeriodStart?.slice(0, 10) || null,
  };
  return {
    state: { ...state, cycleSettings: settings },
    ops: [makeSingletonOp("cycleSettings", "upsert", model)],
  };
}

/** An empty log is removed. A new period mark may move the start of the last period. */
export function upsertCycleLog(
  state: AppState,
  day: DateInput,
  patch: Partial<CycleDiary>,
  timeZone: string | null,
): StateChange {
  const date = dayKey(day);
  const logs = normalizeCycleLogs(state.cycleLogs);
  const existing = logs.find((log) => log.dayKey === date);
  const log = normalizeCycleLog({ ...existing, ...patch, date });
  if (!log) return { state };

  const { isPeriod, painLevel, mood, note } = log;
  const isEmpty = isPeriod === null && painLevel === null && !mood && !note;
  const written = existing ? logs.map((old) => (old === existing ? log : old)) : [...logs, log];
  const cycleLogs = isEmpty ? written.filter((other) => other !== log) : written;
  const upsert = cycleLogOp(log);
  const logOp = isEmpty ? { ...upsert, payload: { action: "remove", date } } : upsert;
  const logged = { ...state, cycleLogs };

  // Only a new mark: a later mood for the same day must not undo a start corrected by hand.
  const isNewMark = isPeriod === true && existing?.isPeriod !== true;
  const start = isNewMark && dayKey(derivedLastPeriodStart(state.cycleSettings, cycleLogs));
  if (!start || start === dayKey(state.cycleSettings.lastPeriodStart)) {
    return { state: logged, ops: [logOp] };
  }
  const moved = setCycleSettings(logged, { lastPeriodStart: start }, timeZone);
  return { state: moved.state, ops: [...(moved.ops ?? []), logOp] };
}
