/** Other tabs see a localStorage write a moment late; they must not walk the old queue. */
const handOverMs = 150;

/** Runs the task while no other tab runs one. Without Web Locks it just runs. */
export function withTabLock<Result>(task: () => Promise<Result>): Promise<Result> {
  if (!navigator.locks) return task();
  return new Promise((resolve, reject) => {
    navigator.locks
      .request("zelvio_sync_walk", async () => {
        await task().then(resolve, reject);
        await new Promise((handOver) => setTimeout(handOver, handOverMs));
      })
      .catch(reject);
  });
}

let follows = false;

/**
 * Whether another tab applies the hub's events and sends new changes. All tabs share one stored
 * tree, and two that wrote it for the same event would overwrite each other's changes.
 */
export const followsOtherTab = () => follows;

/** Takes the lead now and whenever the user comes to this tab. Returns the function that gives it up. */
export function leadTabs(): () => void {
  if (!navigator.locks) return () => {};
  let current = new AbortController();

  function request(steal: boolean): void {
    current.abort();
    current = new AbortController();
    const { signal } = current;
    let wasLeading = false;
    navigator.locks
      .request("zelvio_leading_tab", steal ? { steal } : { signal }, async () => {
        if (signal.aborted) return;
        wasLeading = true;
        follows = false;
        await new Promise((release) => signal.addEventListener("abort", release));
      })
      .catch(() => {
        if (signal.aborted || !wasLeading) return;
        // Another tab has stolen the lock; this one is next when that one closes.
        follows = true;
        request(false);
      });
  }

  const onVisit = () => follows && !document.hidden && request(true);
  const visits = ["focus", "visibilitychange", "pointerdown", "keydown"];
  for (const visit of visits) addEventListener(visit, onVisit, true);
  request(true);
  return () => {
    for (const visit of visits) removeEventListener(visit, onVisit, true);
    current.abort();
    follows = false;
  };
}
