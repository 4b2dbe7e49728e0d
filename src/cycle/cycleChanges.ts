import type { AppState, CycleSettings } from "../state/types";
import { cycleSettingsPayload } from "../sync/payloads/cycle";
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

/** Queues only what has changed: another device may have changed the other settings. */
export function setCycleSettings(
  state: AppState,
  patch: Partial<CycleSettings>,
  timeZone: string | null,
): StateChange {
  const current = normalizeCycleSettings(state.cycleSettings);
  const settings = normalizeCycleSettings({ ...current, ...patch });
  settings.periodLengthDays = Math.min(settings.periodLengthDays, settings.cycleLengthDays - 1);
  settings.notifyTimeZone = timeZone ?? settings.notifyTimeZone;
  const before = cycleSettingsPayload(current);
  const changed = Object.entries(cycleSettingsPayload(settings)).filter(
    ([field, value]) => value !== before[field],
  );
  return {
    state: { ...state, cycleSettings: settings },
    ops: [makeSingletonOp("cycleSettings", "upsert", Object.fromEntries(changed))],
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
  const { payload, ...op } = cycleLogOp(log);
  const changed = Object.fromEntries(Object.keys(patch).map((field) => [field, payload[field]]));
  const logOp = { ...op, payload: { action: isEmpty ? "remove" : "upsert", date, ...changed } };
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
