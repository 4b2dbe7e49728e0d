import { vi } from "vitest";

interface Timer {
  at: number;
  run: () => void;
}

const drainMicrotasks = () => new Promise((resolve) => setImmediate(resolve));

/** One virtual time for all devices, the network between them and the server. */
export class Clock {
  now = Date.now();

  constructor() {
    vi.useFakeTimers({ toFake: ["Date"], now: this.now });
  }

  private readonly timers = new Set<Timer>();

  /** Returns the function that cancels it. Timers of the same time run in the order they were set. */
  after(ms: number, run: () => void): () => void {
    const timer = { at: this.now + ms, run };
    this.timers.add(timer);
    return () => this.timers.delete(timer);
  }

  async advance(ms: number): Promise<void> {
    const end = this.now + ms;
    for (;;) {
      await drainMicrotasks();
      let next: Timer | undefined;
      for (const timer of this.timers) if (timer.at < (next?.at ?? end + 1)) next = timer;
      if (!next) break;
      this.timers.delete(next);
      this.now = next.at;
      vi.setSystemTime(next.at);
      next.run();
    }
    this.now = end;
    vi.setSystemTime(end);
  }
}
