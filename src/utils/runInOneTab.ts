/**
 * Runs a job in only one of the app's tabs: the last focused one, or another when that closes. Both
 * `start` and this function return a cleanup function.
 */
export function runInOneTab(lockName: string, start: () => () => void): () => void {
  // Web Locks exist in secure contexts only.
  if (!navigator.locks) return start();
  let turn = new AbortController();
  let isRunning = false;

  const request = (steal: boolean) => {
    turn.abort();
    turn = new AbortController();
    const { signal } = turn;
    const run = () =>
      new Promise<void>((release) => {
        if (signal.aborted) return release();
        const stop = start();
        isRunning = true;
        signal.addEventListener("abort", () => {
          isRunning = false;
          stop();
          release();
        });
      });
    navigator.locks.request(lockName, steal ? { steal } : { signal }, run).catch((error) => {
      if (signal.aborted) return;
      // Another tab has stolen the lock: wait in line again.
      if (error.name === "AbortError") request(false);
      else console.warn(`[runInOneTab] ${lockName} failed`, error);
    });
  };
  const takeOver = () => {
    if (!isRunning && !document.hidden) request(true);
  };

  request(!document.hidden);
  document.addEventListener("visibilitychange", takeOver);
  window.addEventListener("focus", takeOver);
  return () => {
    document.removeEventListener("visibilitychange", takeOver);
    window.removeEventListener("focus", takeOver);
    turn.abort();
  };
}
