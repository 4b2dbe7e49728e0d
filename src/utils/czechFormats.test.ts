import { afterEach, beforeEach, expect, it, vi } from "vitest";
import {
  formatCzk,
  formatDate,
  formatDayMonth,
  formatLongWeekdayDate,
  formatShortDate,
  formatShortWeekdayDateTime,
  formatTime,
  formatWholeDay,
  relativeTimeCs,
} from "./czechFormats";

const now = new Date(2026, 11, 26, 12);
beforeEach(() => {
  vi.useFakeTimers({ now });
});
afterEach(() => {
  vi.useRealTimers();
});

/** Czech formats contain non-breaking spaces. */
const plain = (text: string) => text.replaceAll("\u00a0", " ");
const march = new Date(2024, 2, 5, 9, 5);

it.each([
  [formatTime, "09:05"],
  [formatDate, "5. 3. 2024"],
  [formatShortDate, "05.03.2024"],
  [formatShortWeekdayDateTime, "út 5. 3. 2024 09:05"],
  [formatLongWeekdayDate, "úterý 5. března"],
  [formatWholeDay, "úterý 5. března 2024"],
  [formatDayMonth, "5. března"],
])("%o formats a date", (format, text) => {
  expect(plain(format(march))).toBe(text);
  expect(plain(format(march.toISOString()))).toBe(text);
  expect([format(0), format("zítra"), format(null)]).toEqual(["", "", ""]);
});

it("leaves out the current year", () => {
  const thisMarch = new Date(2026, 2, 5, 9, 5);
  expect(formatShortDate(thisMarch)).toBe("05.03");
  expect(plain(formatShortWeekdayDateTime(thisMarch))).toBe("čt 5. 3. 09:05");
});

it.each([
  [1234.5, "1 235 Kč"],
  [0, "0 Kč"],
  [null, ""],
  [Number.NaN, ""],
])("formats the amount %s", (amount, text) => {
  expect(plain(formatCzk(amount))).toBe(text);
});

const minute = 60_000;
const hour = 60 * minute;
const day = 24 * hour;

it.each([
  [-hour, "právě teď"],
  [29_000, "právě teď"],
  [30_000, "před 1 min"],
  [hour - 31_000, "před 59 min"],
  [hour - 30_000, "před 1 h"],
  [90 * minute, "před 2 h"],
  [23.5 * hour, "včera"],
  [35 * hour, "včera"],
  [36 * hour, "před 2 dny"],
  [10 * day, "před týdnem"],
  [11 * day, "před 2 týdny"],
  [31 * day, "před 4 týdny"],
  [32 * day, "před měsícem"],
  [46 * day, "před 2 měsíci"],
  [349 * day, "před 11 měsíci"],
  [350 * day, "před rokem"],
  [547 * day, "před rokem"],
  [548 * day, "před 2 lety"],
])("formats %i ms ago as %s", (ago, text) => {
  expect(relativeTimeCs(now.getTime() - ago)).toBe(text);
});

it("keeps counting in days with inDays", () => {
  expect(relativeTimeCs(now.getTime() - 14 * 86_400_000, { inDays: true })).toBe("před 14 dny");
});
