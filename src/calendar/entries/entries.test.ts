import { expect, it } from "vitest";
import type { CalendarEntry } from "../../lists/dates/calendarEntry";
import { cycleListId, deviceCalendarListId } from "../../state/listConstants";
import { agendaDays, calendarDayMap, entriesOnDay } from "./dayMap";
import { allDayLanes } from "./weekLayout";

const entry = (name: string, start: string, more: object = {}) =>
  ({ name, listId: "l", occurAt: `2026-03-${start}`, ...more }) as CalendarEntry;
const days = (name: string, from: string, to: string) =>
  entry(name, `${from}T00:00`, { occurUntil: `2026-03-${to}T00:00`, allDay: true });

it("lists a day's events all-day first; a holiday gets a row only in the day sheet", () => {
  const holiday = { listId: deviceCalendarListId, allDay: true, deviceEvent: { holiday: true } };
  const cycle = (cycleKind: string, cycleInfo = {}) => ({
    listId: cycleListId,
    cycleKind,
    cycleInfo,
  });
  const entries = [
    entry("late", "03T14:00"),
    entry("early", "03T09:30"),
    days("trip", "02", "03"),
    entry("holiday", "03T00:00", holiday),
    entry("predicted", "03T00:00", cycle("period")),
    entry("diary", "03T00:00", cycle("fertile", { mood: "ok" })),
    entry("unreadable", "xx"),
  ];
  const byDay = calendarDayMap(entries);
  const { events, ...shade } = byDay.get("2026-03-03") ?? {};
  expect([...byDay.keys()].sort()).toEqual(["2026-03-02", "2026-03-03"]);
  expect(events?.map(({ name }) => name)).toEqual(["trip", "diary", "early", "late"]);
  expect(shade).toEqual({ cycleKind: "period", holiday: "holiday" });

  const sheetRows = entriesOnDay(entries, new Date(2026, 2, 3)).map(({ name }) => name);
  expect(sheetRows).toEqual(["trip", "holiday", "diary", "early", "late"]);
  const agenda = agendaDays(entries).map(({ items }) => items.map(({ name }) => name));
  expect(agenda).toEqual([["trip"], ["holiday", "diary", "early", "late"]]);
});

it("keeps an all-day entry in one lane, and reuses a lane once it is free", () => {
  const lanes = allDayLanes(
    [
      days("short", "02", "02"),
      days("long", "02", "03"),
      days("b", "03", "05"),
      days("c", "05", "05"),
    ],
    ["02", "03", "04", "05"].map((day) => `2026-03-${day}`),
  );
  expect([...lanes.values()].map((day) => day.map((bar) => bar?.name ?? null))).toEqual([
    ["long", "short"],
    ["long", "b"],
    [null, "b"],
    ["c", "b"],
  ]);
});
