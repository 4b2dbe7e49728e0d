import { expect, it, vi } from "vitest";
import { isRecentlyCreated, markRecentlyCreated } from "./recentlyCreated";

it("knows a list created here for a minute, by its number or its text", () => {
  vi.useFakeTimers();
  markRecentlyCreated("42");
  markRecentlyCreated(0);
  expect([42, "42", 0, null].map(isRecentlyCreated)).toEqual([true, true, false, false]);
  vi.advanceTimersByTime(60_000);
  expect(isRecentlyCreated(42)).toBe(false);
  vi.useRealTimers();
});
