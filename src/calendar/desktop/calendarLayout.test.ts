import { expect, it } from "vitest";
import type { CalendarEntry } from "../../lists/dates/calendarEntry";
import { dayKey } from "../../utils/calendarDays";
import { chipsShown, dayForNewTask, shownHours, timedBlocks, weekLabel } from "./calendarLayout";

const day = (key: string) => new Date(`${key}T00:00`);

function entry(from: string, until?: string): CalendarEntry {
  const iso = (time: string) => new Date(`2025-03-05T${time}`).toISOString();
  const times = { occurAt: iso(from), occurUntil: until && iso(until) };
  return { id: from, name: from, listId: "l", listName: "", listColor: null, ...times };
}

it.each([
  ["2025-01-01", "Prosinec 2024 – Leden 2025"],
  ["2025-03-30", "Březen 2025"],
  ["2025-03-31", "Březen – Duben 2025"],
])("names the week of %s", (key, label) => expect(weekLabel(day(key))).toBe(label));

it.each([
  ["month", "2025-03-01", "2025-03-20"],
  ["week", "2025-03-04", "2025-03-05"],
  ["list", "2025-05-17", "2025-05-01"],
] as const)("a new task of the %s at %s starts on %s", (view, cursor, expected) => {
  const preferred = [day("2025-03-20"), day("2025-03-05")];
  expect(dayKey(dayForNewTask(view, day(cursor), preferred))).toBe(expected);
});

it.each([
  [3, 120, 3],
  [5, 120, 2],
  [5, 60, 0],
])("of %i events a cell of %i px shows %i", (events, height, shown) =>
  expect(chipsShown(events, height)).toBe(shown),
);

it("shares the width among overlapping blocks only, and widens the hours to hold them", () => {
  const blocks = timedBlocks([
    entry("06:30"),
    entry("09:00", "10:00"),
    entry("09:30", "09:35"),
    entry("22:00", "24:00"),
  ]);
  expect(blocks.map(({ col, cols }) => `${col}/${cols}`)).toEqual(["0/1", "0/2", "1/2", "0/1"]);
  const hours = shownHours(blocks);
  expect([hours[0], hours.at(-1)]).toEqual([6, 23]);
});
