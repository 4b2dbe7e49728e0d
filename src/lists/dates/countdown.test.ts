import { expect, it } from "vitest";
import { countdownText, countdownUnits } from "./countdown";

const second = 1000;
const minute = 60 * second;
const hour = 60 * minute;
const day = 24 * hour;

const off = { countdownShowDays: false, countdownShowHours: false, countdownShowMinutes: false };

it.each([
  [3 * day, {}, "3 dny · Do"],
  [day + 5 * minute, {}, "1d 0h 5m · Do"],
  [-hour, {}, "1 hodina · Od"],
  [50 * hour + 10 * minute, { countdownShowDays: false }, "50h 10m · Do"],
  [5 * second, { countdownShowSeconds: true }, "5 vteřin · Do"],
  [90 * minute, off, "90 minut · Do"],
  [23 * hour + minute, { ...off, countdownShowDays: true }, "23 hodin · Do"],
  [59 * minute, { ...off, countdownShowDays: true }, "59 minut · Do"],
  [0, {}, "teď"],
  [-30 * second, {}, "teď"],
  [Number.NaN, {}, ""],
])("counts %d ms with %j as %j", (left, item, text) => {
  const now = Date.parse("2026-05-01T12:00:00Z");
  expect(countdownText(now + left, countdownUnits(item), now)).toBe(text);
});
