import { expect, it } from "vitest";
import { shortRelativeTime } from "./lastSync";

const minute = 60_000;
const hour = 60 * minute;

it.each([
  [-minute, "právě teď"],
  [minute / 2, "právě teď"],
  [hour - 1, "před 59 min"],
  [hour, "před 1 h"],
  [24 * hour - 1, "před 23 h"],
  [24 * hour, "včera"],
  [47 * hour, "včera"],
  [48 * hour, "před 2 dny"],
])("formats %i ms as relative time", (passed, text) => {
  expect(shortRelativeTime(0, passed)).toBe(text);
});
