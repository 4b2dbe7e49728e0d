import { beforeEach, expect, it, vi } from "vitest";

beforeEach(() => {
  vi.resetModules();
  vi.useFakeTimers({ now: 100_000 });
  return () => vi.useRealTimers();
});

function becomeVisible(): void {
  document.dispatchEvent(new Event("visibilitychange"));
}

it("throttles resumes, and runs the other callbacks when one throws", async () => {
  const warn = vi.spyOn(console, "warn").mockImplementation(() => {});
  const { onAppResume } = await import("./appResume");
  const broken = vi.fn(() => {
    throw new Error("broken");
  });
  const refresh = vi.fn();
  onAppResume(broken);
  const stop = onAppResume(refresh);

  becomeVisible();
  vi.advanceTimersByTime(900);
  becomeVisible();
  expect(refresh).toHaveBeenCalledTimes(1);
  expect(warn).toHaveBeenCalledWith("[appResume] handler failed", expect.any(Error));

  vi.advanceTimersByTime(200);
  becomeVisible();
  expect(refresh).toHaveBeenCalledTimes(2);

  vi.setSystemTime(0);
  becomeVisible();
  expect(refresh, "after the clock was set back").toHaveBeenCalledTimes(3);

  stop();
  vi.advanceTimersByTime(2000);
  becomeVisible();
  expect(refresh).toHaveBeenCalledTimes(3);
  expect(broken).toHaveBeenCalledTimes(4);
});
