import { expect, it } from "vitest";
import { deviceCalendarListId } from "../../state/listConstants";
import { allCalendarEntries, filterCalendarEntries } from "./calendarEntry";
import { entriesInRange, entryDayKeys, isAllDayEntry, timedSpanHours } from "./entrySpans";
import { occurRangeForDay, withAllDay } from "./occurRange";

it.each([
  ["02T10:00", "02T11:30", {}, false, 1, { start: 10, end: 11.5 }],
  ["02T00:00", null, {}, true, 1, null],
  ["02T00:00", null, { listId: deviceCalendarListId }, false, 1, null],
  ["02T22:00", "03T00:00", {}, false, 1, { start: 22, end: 24 }],
  ["02T23:00", "03T01:00", {}, true, 2, null],
  ["02T00:00", "04T00:00", {}, true, 2, null],
  ["02T00:00", "04T00:00", { allDay: true }, true, 3, null],
])("spans %s to %s with %j", (from, to, more, allDay, days, hours) => {
  const entry = { occurAt: `2026-03-${from}`, occurUntil: to && `2026-03-${to}`, ...more };
  expect(isAllDayEntry(entry)).toBe(allDay);
  expect(entryDayKeys(entry)).toHaveLength(days);
  expect(timedSpanHours(entry)).toEqual(hours);
  const touched = [1, 2, 3, 4, 5].filter(
    (day) => entriesInRange([entry], new Date(2026, 2, day), new Date(2026, 2, day + 1)).length,
  );
  expect(touched).toEqual([2, 3, 4].slice(0, days));
});

it("collects dated items once, sorted by start, and finds them on every day that they span", () => {
  const list = {
    id: "l",
    name: "Úkoly",
    color: "#112233",
    items: [
      { id: "a", name: "Český Krumlov", occurAt: "2026-03-10T09:00", notes: "vlak", color: 2 },
      {
        id: "b",
        name: "Dovolená",
        occurAt: "2026-02-28T00:00",
        occurUntil: "2026-03-08T00:00",
        allDay: true,
      },
      { id: "c", name: "Smazáno", occurAt: "2026-03-03T09:00", removedAt: 1 },
      { id: "d", name: "Mléko" },
    ],
  };
  const entries = allCalendarEntries([list, list], null);
  expect(entries.map(({ id, listColor }) => [id, listColor])).toEqual([
    ["b", "#112233"],
    ["a", 2],
  ]);
  const found = (filter: object) => filterCalendarEntries(entries, filter).map(({ id }) => id);
  expect(found({ from: "2026-03-02", to: "2026-03-06" })).toEqual(["b"]);
  expect(found({ text: " cesky" })).toEqual(["a"]);
  expect([found({ text: "vlak" }), found({ text: "vlak", inDetail: true })]).toEqual([[], ["a"]]);
});

it("gives a new task one hour of wall-clock time", () => {
  const autumn = new Date(2026, 9, 25);
  expect(occurRangeForDay(autumn, "2:00")).toMatchObject({ fromTime: "02:00", toTime: "03:00" });
  const late = occurRangeForDay(autumn, "", new Date(2026, 9, 25, 23, 10));
  expect(late).toMatchObject({ allDay: true, fromTime: "23:00", toDay: "2026-10-25" });
  expect(withAllDay(late, false)).toMatchObject({ toDay: "2026-10-26", toTime: "00:00" });
});
