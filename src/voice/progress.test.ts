import { afterEach, expect, it, vi } from "vitest";
import { dispatchDictationProgress } from "../sync/dictationProgress";
import { createDictationProgress } from "./progress";

afterEach(() => vi.useRealTimers());

it("creeps between the server's reports on its own dictation, and never falls behind one", () => {
  vi.useFakeTimers();
  const report = vi.fn();
  const progress = createDictationProgress(report);
  const progressId = progress.begin({ hasAudio: false });
  const shownAfter = (event: object, ms = 0) => {
    dispatchDictationProgress({ progressId, ...event });
    vi.advanceTimersByTime(ms);
    return report.mock.lastCall?.[0];
  };

  expect(shownAfter({ progressId: "other", percent: 50 }, 90_000)).toEqual({
    pct: 18,
    label: "Odesílám text",
  });
  expect(shownAfter({ phase: "transcribed", percent: 59.6 }).pct).toBe(60);
  expect(shownAfter({ phase: "parsing", percent: "abc" }, 90_000).pct).toBe(68);
  expect(shownAfter({ phase: "done", percent: 70 }, 90_000)).toEqual({ pct: 100, label: "Hotovo" });
  progress.end();
  expect(shownAfter({ percent: 5 }, 1000)).toBeNull();
});
