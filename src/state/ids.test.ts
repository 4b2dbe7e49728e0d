import { expect, it, vi } from "vitest";
import { isMissingId, newClientId } from "./ids";

it("never gives the same id twice, however many are made at once", () => {
  vi.useFakeTimers();
  const ids = Array.from({ length: 20_000 }, () => newClientId("i"));
  vi.useRealTimers();
  expect(new Set(ids).size).toBe(ids.length);
  expect(ids[0]).toMatch(/^i[0-9a-z]{12}$/);
});

it.each([null, undefined, "", 0, "0", "srv-0", "srv-undefined"])(
  "treats %j as a missing id",
  (id) => {
    expect(isMissingId(id)).toBe(true);
  },
);

it.each([7, "7", "srv-7", "l1"])("treats %j as an id", (id) => {
  expect(isMissingId(id)).toBe(false);
});
