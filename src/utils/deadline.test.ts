import { expect, it, vi } from "vitest";
import { DeadlineError, untilStalled, withDeadline } from "./deadline";

it("settles like the promise, or rejects on timeout", async () => {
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

it("restarts the timeout on each heartbeat", async () => {
  vi.useFakeTimers();
  let isAlive = () => {};
  const call = (sign: () => void) => {
    isAlive = sign;
    return new Promise(() => {});
  };
  const failed = vi.fn();
  untilStalled(call, 50, "stahování").catch(failed);
  for (const _ of Array(5)) {
    await vi.advanceTimersByTimeAsync(40);
    isAlive();
  }
  expect(failed).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(50);
  expect(failed).toHaveBeenCalledWith(new DeadlineError("stahování"));
  vi.useRealTimers();
});
