import { expect, it } from "vitest";
import { defaultAppState } from "../state/defaultAppState";
import type { AppState, CycleLog, CycleSettings } from "../state/types";
import { flushSyncQueue } from "../sync/flush/flushQueue";
import { cycleSettingsPayload } from "../sync/payloads/cycle";
import { applyChange } from "../sync/pendingChanges";
import { startAccount, tree } from "../sync/testAccount";
import { dayKey } from "../utils/calendarDays";
import { setCycleSettings, upsertCycleLog } from "./cycleChanges";
import { cycleDayMap, derivedLastPeriodStart } from "./cycleDays";
import { cycleCalendarEntries, isCycleShadeOnly } from "./cycleEntries";
import { addCycleNotices } from "./cycleNotices";
import { normalizeCycleLogs, normalizeCycleSettings } from "./cycleRecords";
import { cycleDayDetail, cycleDayLabel } from "./cycleTexts";

const march = (day: number) => dayKey(new Date(2026, 2, day)) ?? "";
const marks = (...days: number[]) =>
  normalizeCycleLogs(days.map((day) => ({ date: march(day), isPeriod: true })));
const from = (start: number, more: Partial<CycleSettings> = {}) =>
  normalizeCycleSettings({ isEnabled: true, lastPeriodStart: march(start), ...more });
const infoOn = (day: number, settings: CycleSettings, logs = marks()) =>
  cycleDayMap({ settings, logs, from: march(day), to: march(day) }).get(march(day));

it("predicts one cycle day for each calendar day, also across the clock change", () => {
  const days = cycleDayMap({ settings: from(20), logs: [], from: march(19), to: "2026-04-17" });
  const kinds = [...days.values()].map(({ kind }) => kind?.[0] ?? ".").join("");
  expect(kinds).toBe(".ppppp....fffffoo............p");
});

it.each([
  [1, "Menstruace · velmi silná", "1. den menstruace · 1. den cyklu · šance na otěhotnění ~1 %"],
  [13, "Plodný den · vysoká šance", "2 dny do ovulace · 13. den cyklu · šance na otěhotnění ~27 %"],
  [15, "Ovulace", "15. den cyklu · šance na otěhotnění ~12 % · střední"],
  [20, "Mimo plodné okno · velmi nízká šance", "20. den cyklu · šance na otěhotnění ~1 %"],
])("describes cycle day %i", (day, headline, detail) => {
  expect(cycleDayDetail(infoOn(day, from(1)))).toMatchObject({ headline, detail });
});

it("continues the count of period days beyond the prediction and before the anchor", () => {
  expect(infoOn(7, from(1), marks(6, 7))?.periodDay).toBe(7);
  expect(infoOn(8, from(1), marks(8))?.periodDay).toBe(1);
  expect(infoOn(4, from(29), marks(2, 3, 4))).toMatchObject({ periodDay: 3, cycleDay: null });
});

it.each([
  [3, 5, [3, 4, 5, 7], 3],
  [3, 4, [3, 4, 5, 7], 7],
  [3, 5, [4], 4],
  [12, 5, [10], 10],
  [12, 5, [2], 12],
])("start %i, period of %i days, marks %j: starts on %i", (start, length, marked, derived) => {
  const settings = from(start, { periodLengthDays: length });
  expect(dayKey(derivedLastPeriodStart(settings, marks(...marked)))).toBe(march(derived));
});

it("moves the start with a new mark only, and queues the settings before the log", () => {
  const state: AppState = { ...defaultAppState, cycleSettings: from(3) };
  const marked = upsertCycleLog(state, march(31), { isPeriod: true }, "Europe/Prague");
  expect(marked.ops).toMatchObject([
    {
      entity: "cycleSettings",
      payload: { lastPeriodStart: march(31), notifyTimeZone: "Europe/Prague" },
    },
    { clientId: "cycleLog-2026-03-31", payload: { action: "upsert", isPeriod: true } },
  ]);
  const corrected = setCycleSettings(marked.state, { lastPeriodStart: march(30) }, null).state;
  const withMood = upsertCycleLog(corrected, march(31), { mood: "tired" }, null).state;
  expect(withMood.cycleSettings.lastPeriodStart).toBe(march(30));

  const emptied = upsertCycleLog(withMood, march(31), { mood: null, isPeriod: null }, null);
  expect(emptied.state.cycleLogs).toEqual([]);
  expect(emptied.ops).toMatchObject([{ payload: { action: "remove", date: march(31) } }]);
});

it("saves a changed setting with the others as another device has left them", async () => {
  const settings = from(20, { notifyTimeZone: "Europe/Prague" });
  const { operations, requests } = startAccount({ cycleSettings: from(3) }, [], (operation) =>
    operation.startsWith("Get") ? { settings } : undefined,
  );
  applyChange(setCycleSettings(tree(), { notifyOvulation: true }, null));
  await flushSyncQueue();
  expect(operations()).toEqual(["GetMyMenstrualCycle", "UpsertMenstrualCycleSettings"]);
  expect(requests[1]?.body).toEqual({
    model: { ...cycleSettingsPayload(settings), notifyOvulation: true },
  });
});

it.each<[string, Partial<CycleLog>, Partial<CycleLog>, Partial<CycleLog> | undefined]>([
  ["adds to", {}, { mood: "tired" }, { isPeriod: true, mood: "tired" }],
  ["clears its own field of", { mood: "tired" }, { mood: null }, { isPeriod: true, mood: null }],
  ["removes", { isPeriod: true }, { isPeriod: null }, undefined],
])("%s a day that another device has marked", async (_, known, patch, saved) => {
  const date = march(7);
  const { requests } = startAccount({ cycleLogs: [{ date, ...known }] }, [], (operation) =>
    operation.startsWith("Get") ? { logs: [{ id: 1, date, ...known, isPeriod: true }] } : undefined,
  );
  applyChange(upsertCycleLog(tree(), date, patch, null));
  await flushSyncQueue();
  const log = { isPeriod: null, painLevel: null, mood: null, note: null };
  expect(requests.at(-1)?.body).toEqual(saved ? { model: { ...log, date, ...saved } } : { date });
});

it("keeps lengths within their bounds, and takes 0 as a value but null as missing", () => {
  const patch = { cycleLengthDays: 3, periodLengthDays: 20, notifyPeriodHour: 0 };
  expect(setCycleSettings(defaultAppState, patch, null).state.cycleSettings).toMatchObject({
    cycleLengthDays: 14,
    periodLengthDays: 13,
    notifyPeriodHour: 0,
  });
  expect(normalizeCycleSettings(JSON.parse('{"cycleLengthDays":null}')).cycleLengthDays).toBe(28);
});

it("makes calendar rows of diary days, and cuts a note between emoji", () => {
  const logs = normalizeCycleLogs([
    { Date: march(7), PainLevel: 0 },
    { date: march(8), note: `${"a".repeat(39)}👨‍👩‍👧b` },
    { date: "nikdy" },
  ]);
  const rows = cycleCalendarEntries(from(1), logs, march(6), march(9));
  expect(rows.map((row) => [row.name, isCycleShadeOnly(row)])).toEqual([
    ["Cyklus", true],
    [`${"a".repeat(39)}👨‍👩‍👧…`, false],
  ]);
  expect(cycleDayLabel(infoOn(1, from(1)), { withPhase: true })).toBe("Menstruace");
});

it("adds a notice from its hour on, once a day, and tries a refused one again", () => {
  const cycleSettings = from(1, {
    cycleLengthDays: 14,
    notifyPeriodStart: true,
    notifyOvulation: true,
  });
  const state: AppState = {
    ...defaultAppState,
    cycleSettings,
    notificationPrefs: { "cycle.ovulation": false },
  };
  const types = ({ notifications }: AppState) => notifications.map(({ type }) => type);
  expect(addCycleNotices(state, new Date(2026, 2, 15, 8, 58))).toBe(state);
  const first = addCycleNotices(state, new Date(2026, 2, 15, 9));
  expect(types(first)).toEqual(["cycle.period"]);
  const later = addCycleNotices({ ...first, notificationPrefs: {} }, new Date(2026, 2, 15, 20));
  expect(types(later)).toEqual(["cycle.ovulation", "cycle.period"]);
});
