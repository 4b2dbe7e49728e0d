import { expect, it, vi } from "vitest";
import { DeadlineError, withDeadline } from "./deadline";

it("settles like the promise, or fails when the time passes first", async () => {
  vi.useFakeTimers();
  await expect(withDeadline(Promise.resolve("Brno"), 50, "hledání")).resolves.toBe("Brno");
  await expect(withDeadline(Promise.reject(new Error("síť")), 50, "hledání")).rejects.toThrow(
    "síť",
  );
  expect(vi.getTimerCount()).toBe(0);

  const late = expect(withDeadline(new Promise(() => {}), 50, "hledání")).rejects.toThrow(
    new DeadlineError("hledání"),
  );
  vi.advanceTimersByTime(50);
  await late;
  vi.useRealTimers();
});
