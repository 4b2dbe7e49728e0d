import { expect, it } from "vitest";
import { dueAtTime, dueOnDay } from "./dueDate";

const now = new Date(2026, 5, 19, 14, 20, 35);

it("defaults a deadline to the next full hour, and keeps an existing time", () => {
  const due = dueOnDay(new Date(2026, 5, 24), null, now);
  expect(due).toEqual(new Date(2026, 5, 24, 15));
  expect(dueOnDay(new Date(2026, 6, 1), due, now)).toEqual(new Date(2026, 6, 1, 15));
});

it("ignores an incomplete time", () => {
  const due = new Date(2026, 5, 24, 15);
  expect(dueAtTime(due, "09:30")).toEqual(new Date(2026, 5, 24, 9, 30));
  expect(["", "9", "--:30"].map((time) => dueAtTime(due, time))).toEqual([null, null, null]);
});
