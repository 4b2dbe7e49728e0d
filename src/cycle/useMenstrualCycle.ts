/*
 * Offers the cycle's settings, logs, operations and day queries to the interface as one derived
 * value. Selected parts of the app state feed an atom that normalizes them and builds query
 * functions over the result. Changes take the other way, through applyChange to the app state,
 * which then makes the atom recompute.
 */
import { atom, useAtomValue } from "jotai";
import { selectAtom } from "jotai/utils";
import { appStateAtom, currentState } from "../state/appState";
import type { CycleSettings } from "../state/types";
import { applyChange } from "../sync/pendingChanges";
import { dayKey } from "../utils/calendarDays";
import type { DateInput } from "../utils/toDate";
import { setCycleSettings, setGender, upsertCycleLog } from "./cycleChanges";
import { cycleDayMap } from "./cycleDays";
import { cycleCalendarEntries } from "./cycleEntries";
import {
  type CycleDiary,
  deviceTimeZone,
  normalizeCycleLogs,
  normalizeCycleSettings,
} from "./cycleRecords";

/**
 * Each operation reads the current state when it is called, not when the atom was computed, so an
 * old reference still works on fresh data.
 */
const cycleOperations = {
  setGender: (gender: string | null) => applyChange(setGender(currentState(), gender)),
  setSettings: (patch: Partial<CycleSettings>) =>
    applyChange(setCycleSettings(currentState(), patch, deviceTimeZone())),
  upsertLog: (day: DateInput, patch: Partial<CycleDiary>) =>
    applyChange(upsertCycleLog(currentState(), day, patch, deviceTimeZone())),
};

/**
 * selectAtom passes on a value only when it differs from the last one, so changes elsewhere in the
 * app state don't recompute the cycle.
 */
const genderAtom = selectAtom(appStateAtom, (state) => state.auth.user?.gender ?? null);
const storedSettingsAtom = selectAtom(appStateAtom, (state) => state.cycleSettings);
const storedLogsAtom = selectAtom(appStateAtom, (state) => state.cycleLogs);

/** The same object until gender, settings or logs change, so it can be a dependency of a memo. */
export const menstrualCycleAtom = atom((get) => {
  const gender = get(genderAtom);
  const settings = normalizeCycleSettings(get(storedSettingsAtom));
  const logs = normalizeCycleLogs(get(storedLogsAtom));
  const canTrack = gender === "female";
  const isEnabled = canTrack && settings.isEnabled;
  return {
    ...cycleOperations,
    gender,
    settings,
    logs,
    canTrack,
    isEnabled,
    // An unreadable day matches no log, because normalized logs have a non-empty key.
    logForDay: (day: DateInput) => logs.find((log) => log.dayKey === dayKey(day)) ?? null,
    getDayMap: (from: DateInput, to: DateInput) => cycleDayMap({ settings, logs, from, to }),
    getCalendarItems: (from: DateInput, to: DateInput) =>
      isEnabled ? cycleCalendarEntries(settings, logs, from, to) : [],
  };
});

export const useMenstrualCycle = () => useAtomValue(menstrualCycleAtom);
