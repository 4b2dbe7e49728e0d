/*
 * Pins down the calendar board's pure helpers with fixed dates: navigation, picked slots, strip
 * geometry, peek texts, hour layout and the subtitle. Nothing is rendered, and "today" is passed
 * in where it matters, so results don't depend on the clock. The dates are chosen for edges such
 * as month ends, a leap day and weeks that cross a month or a year.
 */
import { describe, expect, it } from "vitest";
import type { CalendarEntry } from "../../lists/dates/calendarEntry";
import { dayKey, startOfDay } from "../../utils/calendarDays";
import { slotKey } from "../tasks/slots";
import { calendarSubtitle } from "./calendarSubtitle";
import { boardNavLabel, calendarViewOf, stepPeriod } from "./calendarViews";
import { layOutHours } from "./hourLayout";
import { peekFacts } from "./peekFacts";
import { pickedDays, slotsAtTime, toggleDay, toggleSlot } from "./picks";
import { mondayAt, monthEdges, monthStart, visibleMonth, weeksEachWay } from "./stripGeometry";

const day = (key: string) => startOfDay(key);

describe("navigation", () => {
  it("shows the list for an unknown stored view", () => {
    expect(["agenda", "week"].map(calendarViewOf)).toEqual(["list", "week"]);
  });

  // The week of 30 December ends on 3 January, so its label carries the year of its Sunday, 2027.
  it.each([
    ["day", "2026-03-04", "středa 4. března"],
    ["week", "2026-10-07", "5.–11. říjen 2026"],
    ["week", "2026-12-30", "28. prosince – 3. ledna 2027"],
    ["month", "2026-03-04", "březen 2026"],
  ] as const)("labels the %s of %s", (view, date, label) => {
    expect(boardNavLabel(view, day(date))).toBe(label);
  });

  // Week and month steps land on the start of the period: 29 March is a Sunday, so the next week
  // starts the day after, and 31 March goes back to 1 February. A year step keeps the day, except
  // that 29 February becomes the 28th.
  it.each([
    ["day", "2026-10-25", 1, "2026-10-26"],
    ["week", "2026-03-29", 1, "2026-03-30"],
    ["month", "2026-03-31", -1, "2026-02-01"],
    ["year", "2026-03-31", 1, "2027-03-31"],
    ["year", "2028-02-29", 1, "2029-02-28"],
  ] as const)("steps a %s from %s by %i", (view, from, by, to) => {
    expect(dayKey(stepPeriod(view, day(from), by))).toBe(to);
  });
});

describe("picks", () => {
  const at = (key: string, hour: number | null = null) => ({ day: day(key), hour });
  // One whole-day slot and two hours of another day, out of date order on purpose for the sorting
  // test.
  const picks = [at("2026-03-05"), at("2026-03-02", 8), at("2026-03-02", 16)];

  it("tells a whole day from its hours, except in the month view", () => {
    // The whole day has a key of its own, so it is added beside the two hours already picked on
    // that day.
    expect(toggleSlot(picks, at("2026-03-02"))).toHaveLength(4);
    expect(toggleSlot(picks, at("2026-03-02", 8))).toEqual([picks[0], picks[2]]);
    // Toggling by day removes both hours at once and leaves the other day alone.
    expect(toggleDay(picks, day("2026-03-02"))).toEqual([picks[0]]);
  });

  it("names each picked day once, in order", () => {
    expect(pickedDays(picks).map(dayKey)).toEqual(["2026-03-02", "2026-03-05"]);
  });

  it.each([
    ["07:00", "2026-03-02@7"],
    ["14:30", "2026-03-02"],
    ["", "2026-03-02"],
  ])("starts from the time %j", (time, key) => {
    expect(slotsAtTime([day("2026-03-02")], time).map(slotKey)).toEqual([key]);
  });
});

describe("the month strip", () => {
  const october = day("2026-10-01");

  it("centres a month, or aligns it at the top when it doesn't fit", () => {
    const centre = day("2026-10-27");
    // October 2026 touches five week rows. Four rows can't hold them, so the view starts at the
    // row of 28 September.
    expect(dayKey(mondayAt(centre, monthStart(centre, 4)))).toBe("2026-09-28");
    // Six rows leave one spare, and half of it goes above the month.
    expect(monthStart(centre, 6)).toBe(monthStart(centre, 4) - 0.5);
  });

  // From 12 October, six rows hold 20 days of October and 22 of November.
  it.each([
    [2, "2026-10-01"],
    [2.5, "2026-11-01"],
  ])("keeps its month until another clearly leads (%f weeks on)", (weeks, month) => {
    // At 2.5 weeks the half rows count half: October has 16.5 days and November 25.5. That beats
    // 1.32 * 16.5 = 21.78, whereas at 2 weeks 22 stays below 1.32 * 20 = 26.4.
    const viewport = { start: weeksEachWay + weeks, size: 6 };
    expect(dayKey(visibleMonth(october, viewport, october))).toBe(month);
  });

  // 25 October is a Sunday, hence "right", and a week later it is November, hence "bottom".
  it.each([
    ["2026-10-01", "top left"],
    ["2026-10-14", ""],
    ["2026-10-25", "bottom right"],
  ])("outlines %s", (date, edges) => expect(monthEdges(day(date))).toBe(edges));

  // 31 October is 10 days ahead. The six working days leave out the weekends and the holiday on 28
  // October.
  it.each([
    ["2026-10-21", "43. týden"],
    ["2026-10-31", "44. týden · za 1 týden a 3 dny · 6 pracovních dnů · víkend"],
    ["2026-10-07", "41. týden · před 2 týdny"],
  ])("describes %s in the peek", (date, facts) => {
    expect(peekFacts(day(date), day("2026-10-21"))).toBe(facts);
  });
});

it("puts overlapping entries of a day in the week view side by side, and no others", () => {
  // Without `to` the end stays undefined, which sends the entry to the hour cells instead of
  // giving it a span.
  const entry = (name: string, from: string, to?: string) =>
    ({
      name,
      occurAt: `2026-03-02T${from}`,
      occurUntil: to && `2026-03-02T${to}`,
    }) as CalendarEntry;
  const blocks = layOutHours([
    entry("long", "09:00", "11:00"),
    entry("under it", "10:15"),
    entry("short", "11:00", "11:10"),
    entry("after it", "11:15", "12:00"),
    entry("alone", "15:00"),
    entry("training", "17:00", "18:30"),
  ]);
  // Columns count from 0, hence the + 1. The pair at 11:00 and 11:15 shares the width although the
  // first ends at 11:10. "under it" comes second although hour cells are appended after the spans,
  // so the order is set by `spanColumns`.
  expect(blocks.map(({ entries, col, cols }) => `${entries[0]?.name} ${col + 1}/${cols}`)).toEqual([
    "long 1/2",
    "under it 2/2",
    "short 1/2",
    "after it 2/2",
    "alone 1/1",
    "training 1/1",
  ]);
});

// A zero list count is still written once another count is above zero; zero cycle and phone counts
// are dropped.
it.each([
  [0, 0, 0, "Položky s datem a časem"],
  [0, 0, 12, "0 s termínem · 12 z telefonu"],
  [2, 300, 5, "2 s termínem · 300 cyklus · 5 z telefonu"],
])("sums up %i items, %i cycle days and %i phone rows", (list, cycle, phone, text) => {
  expect(calendarSubtitle({ list, cycle, phone })).toBe(text);
});
