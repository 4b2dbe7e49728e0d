import { expect, it, vi } from "vitest";
import { Browser } from "../../tests/simulation/browser";
import { Clock } from "../../tests/simulation/clock";
import { acquireLock } from "./acquireLock";

it("takes a lock over from a suspended tab, and gives it back like any other", async () => {
  const clock = new Clock();
  const locks = new Browser(clock).locksOf(new AbortController().signal);
  vi.stubGlobal("navigator", { locks });
  vi.stubGlobal("setTimeout", (run: () => void, ms: number) => clock.after(ms, run));
  vi.stubGlobal("clearTimeout", (cancel: () => void) => cancel());
  const acquire = () => {
    const acquired = vi.fn((release: () => void) => release);
    return { acquired, release: acquireLock("sync").then(acquired) };
  };

  locks.request("sync", {}, () => new Promise(() => {})).catch(() => {});
  const first = acquire();
  await clock.advance(60_000);
  expect(first.acquired).not.toHaveBeenCalled();
  await clock.advance(90_000);
  expect(first.acquired).toHaveBeenCalled();

  const second = acquire();
  await clock.advance(1000);
  expect(second.acquired).not.toHaveBeenCalled();
  (await first.release)();
  await clock.advance(1000);
  expect(second.acquired).toHaveBeenCalled();
});
