import { expect, it } from "vitest";
import { dueAtTime, dueOnDay } from "./dueDate";

const now = new Date(2026, 5, 19, 14, 20, 35);

it("gives a deadline the next full hour, and keeps a time that it has", () => {
  const due = dueOnDay(new Date(2026, 5, 24), null, now);
  expect(due).toEqual(new Date(2026, 5, 24, 15));
  expect(dueOnDay(new Date(2026, 6, 1), due, now)).toEqual(new Date(2026, 6, 1, 15));
});

it("sets the time only when it is whole", () => {
  const due = new Date(2026, 5, 24, 15);
  expect(dueAtTime(due, "09:30")).toEqual(new Date(2026, 5, 24, 9, 30));
  expect(["", "9", "--:30"].map((time) => dueAtTime(due, time))).toEqual([null, null, null]);
});
