import { expect, it } from "vitest";
import {
  addMonths,
  addYears,
  dayEndIso,
  dayKey,
  daysBetween,
  isoWeekday,
  isoWeekNumber,
  startOfWeek,
} from "./calendarDays";
import { monthGrid } from "./calendarGrid";
import { formatWeeksAndDays, relativeDayWord } from "./czechDayCounts";
import { holidayName, workingDaysUntil } from "./czechHolidays";

const on = (day: string) => new Date(`${day}T00:00`);

it("parses day keys as local days and adds days across a DST change", () => {
  expect(dayKey("2025-12-31T23:30:00Z")).toBe("2026-01-01");
  expect([dayKey(""), dayKey("brzy")]).toEqual([null, null]);
  expect(dayEndIso("2026-01-12")).toBe("2026-01-12T22:59:59.000Z");
  expect(daysBetween("2026-03-20", "2026-04-17")).toBe(28);
  expect([isoWeekday("2026-03-29"), isoWeekday("")]).toEqual([7, 1]);
  expect(startOfWeek("2026-03-29T23:00")).toEqual(on("2026-03-23"));
  expect(addMonths("2026-01-31", 1)).toEqual(on("2026-02-01"));
  expect(addYears("2024-02-29", 1)).toEqual(on("2025-03-01"));
});

it.each([
  ["2025-12-29", 1],
  ["2021-01-01", 53],
  ["2026-07-01", 27],
])("puts %s into ISO week %i", (day, week) => expect(isoWeekNumber(day)).toBe(week));

it("gives a month the weeks that it touches", () => {
  expect(
    [monthGrid(2027, 1), monthGrid(2026, 2), monthGrid(2027, 1, true)].map((rows) => rows.length),
  ).toEqual([4, 6, 6]);
});

it.each([
  ["2015-04-03", null],
  ["2016-03-25", "Velký pátek"],
  ["2026-04-06", "Velikonoční pondělí"],
  ["2038-04-26", "Velikonoční pondělí"],
  ["2030-11-17", "Den boje za svobodu a demokracii"],
])("names the holiday on %s: %s", (day, name) => expect(holidayName(day)).toBe(name));

it("counts days in Czech, and working days without weekends and holidays", () => {
  expect(workingDaysUntil(on("2025-12-23"), on("2025-12-29"))).toBe(1);
  expect(workingDaysUntil(on("2025-12-23"), on("2025-12-23"))).toBeNull();
  expect([-3, -2, 0, 21].map(relativeDayWord)).toEqual([
    "před 3 dny",
    "předevčírem",
    "dnes",
    "za 21 dnů",
  ]);
  expect([-10, 6, 35].map(formatWeeksAndDays)).toEqual(["1 týden a 3 dny", null, "5 týdnů"]);
});
