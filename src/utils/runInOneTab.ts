const visits = ["focus", "visibilitychange", "pointerdown", "keydown"];

/**
 * Runs a job in only one of the app's tabs: the last used one, or another when that closes. Both
 * `start` and this function return a cleanup function. `onTurn` reports whether the job is this
 * tab's; it does so before the lock is granted, as the visit may itself change something.
 */
export function runInOneTab(
  lockName: string,
  start: () => () => void,
  onTurn: (isOwn: boolean) => void = () => {},
): () => void {
  // Web Locks exist in secure contexts only.
  if (!navigator.locks) return start();
  let turn = new AbortController();
  let isOwn = false;

  function setOwn(value: boolean): void {
    isOwn = value;
    onTurn(value);
  }

  function request(steal: boolean): void {
    turn.abort();
    turn = new AbortController();
    const { signal } = turn;
    setOwn(steal);
    const run = () =>
      new Promise<void>((release) => {
        if (signal.aborted) return release();
        setOwn(true);
        const stop = start();
        signal.addEventListener("abort", () => {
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
  }

  const takeOver = () => {
    if (!isOwn && !document.hidden) request(true);
  };
  for (const visit of visits) addEventListener(visit, takeOver, true);
  request(!document.hidden);
  return () => {
    for (const visit of visits) removeEventListener(visit, takeOver, true);
    turn.abort();
  };
}
