import { expect, it, vi } from "vitest";
import { newClientId } from "./ids";

it("never gives the same id twice, however many are made at once", () => {
  vi.useFakeTimers();
  const ids = Array.from({ length: 20_000 }, () => newClientId("i"));
  vi.useRealTimers();
  expect(new Set(ids).size).toBe(ids.length);
  expect(ids[0]).toMatch(/^i[0-9a-z]{12}$/);
});
