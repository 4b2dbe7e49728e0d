import { describe, expect, it } from "vitest";
import { moveOccurStart, occurFieldsFromRange, occurRangeFromItem } from "./occurRange";

/** A local time as the ISO string that items store. */
const iso = (local: string) => new Date(local).toISOString();

const timed = { fromTime: "10:00", toTime: "12:00", allDay: false };
const wholeDays = { fromTime: "14:00", toTime: "15:00", allDay: true };
const may = (from: number, to: number) => ({
  fromDay: `2026-05-0${from}`,
  toDay: `2026-05-0${to}`,
});
const afternoon = new Date(2026, 4, 7, 14, 37);

describe.each([
  ["a few hours", { ...may(1, 1), ...timed }, "2026-05-01T10:00", "2026-05-01T12:00"],
  [
    "from midnight",
    { ...may(1, 1), ...timed, fromTime: "00:00" },
    "2026-05-01T00:00",
    "2026-05-01T12:00",
  ],
  [
    "over midnight",
    { ...may(1, 2), ...timed, toTime: "01:00" },
    "2026-05-01T10:00",
    "2026-05-02T01:00",
  ],
  ["one day", { ...may(1, 1), ...wholeDays }, "2026-05-01T00:00", null],
  ["three days", { ...may(1, 3), ...wholeDays }, "2026-05-01T00:00", "2026-05-03T00:00"],
])("an occurrence that lasts %s", (_, range, from, until) => {
  const fields = {
    occurAt: iso(from),
    occurUntil: until && iso(until),
    allDay: range.allDay,
  };

  it("is stored", () => expect(occurFieldsFromRange(range)).toEqual(fields));
  it("is read back", () => expect(occurRangeFromItem(fields, afternoon)).toEqual(range));
});

it("moves an end before the start to the start", () => {
  expect(occurFieldsFromRange({ ...may(3, 1), ...timed }).occurUntil).toBeNull();
  expect(occurFieldsFromRange({ ...may(3, 3), ...timed, toTime: "09:00" }).occurUntil).toBeNull();
  const occurAt = iso("2026-05-03T10:00");
  const backwards = occurRangeFromItem({ occurAt, occurUntil: iso("2026-05-01T10:00") });
  expect(backwards).toEqual({ ...may(3, 3), ...timed, toTime: "10:00" });
});

it.each([
  ["28 10:00", "28 12:00", { fromTime: "20:00" }, "28 20:00–28 22:00"],
  ["28 22:00", "29 00:00", { fromTime: "10:00" }, "28 10:00–28 12:00"],
  ["28 01:30", "28 03:30", { fromDay: "2026-03-29" }, "29 01:30–29 03:30"],
])("keeps the length of %s–%s when the start changes to %j", (from, to, start, expected) => {
  const [fromDay = "", fromTime = ""] = `2026-03-${from}`.split(" ");
  const [toDay = "", toTime = ""] = `2026-03-${to}`.split(" ");
  // What a date field goes through while a year is typed.
  const halfTyped = { fromDay: "0002-03-28" };
  const range = moveOccurStart({ fromDay, fromTime, toDay, toTime, allDay: false }, halfTyped);
  const moved = moveOccurStart(range, { fromDay, ...start });
  const ends = [`${moved.fromDay} ${moved.fromTime}`, `${moved.toDay} ${moved.toTime}`];
  expect(ends.join("–").replaceAll("2026-03-", "")).toBe(expected);
});

it("treats a midnight start without an end as all-day", () => {
  const range = occurRangeFromItem({ occurAt: iso("2026-05-01T00:00") }, afternoon);
  expect(range).toEqual({ ...may(1, 1), ...wholeDays });
});

it("gives no range without a valid start", () => {
  const nothing = { occurAt: null, occurUntil: null, allDay: false };
  expect(occurFieldsFromRange({ ...wholeDays, fromDay: "", toDay: "" })).toEqual(nothing);
  expect(occurRangeFromItem({ occurAt: "brzy" })).toBeNull();
});
