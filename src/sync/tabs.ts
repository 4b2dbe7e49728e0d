import { atom } from "jotai";
import { appStore } from "../state/appState";

/** Other tabs see a localStorage write a moment late; they must not start from the old queue. */
const handOverMs = 150;

/** Resolves to the function that releases the lock. */
let syncLock: Promise<(value?: unknown) => void> | undefined;
let runningTasks = 0;
let releaseTimer: ReturnType<typeof setTimeout> | undefined;

/**
 * Runs a flush or a fetch while no other tab runs one. Tasks of this tab share the lock. Without
 * Web Locks the task just runs.
 */
export async function withTabLock<Result>(task: () => Promise<Result>): Promise<Result> {
  if (!navigator.locks) return task();
  clearTimeout(releaseTimer);
  runningTasks++;
  syncLock ??= new Promise((granted, reject) => {
    navigator.locks.request("zelvio_sync_walk", () => new Promise(granted)).catch(reject);
  });
  try {
    await syncLock;
    return await task();
  } finally {
    if (!--runningTasks) releaseTimer = setTimeout(releaseSyncLock, handOverMs);
  }
}

function releaseSyncLock(): void {
  syncLock?.then((release) => release()).catch(() => {});
  syncLock = undefined;
}

/**
 * Whether another tab sends the queue and applies what the server says. All tabs share one stored
 * tree and see each other's writes late, so a background write could undo the user's last change.
 */
export const followsOtherTabAtom = atom(false);

export const followsOtherTab = () => appStore.get(followsOtherTabAtom);

const setFollows = (follows: boolean) => appStore.set(followsOtherTabAtom, follows);

/** Takes the lead if visible, and whenever the user returns. Returns the function that gives it up. */
export function leadTabs(): () => void {
  if (!navigator.locks) return () => {};
  let current = new AbortController();

  function request(steal: boolean): void {
    current.abort();
    current = new AbortController();
    const { signal } = current;
    let wasLeading = false;
    // The key press that brings the user here may queue a change before the lock is granted.
    setFollows(!steal);
    navigator.locks
      .request("zelvio_leading_tab", steal ? { steal } : { signal }, async () => {
        if (signal.aborted) return;
        wasLeading = true;
        setFollows(false);
        await new Promise((release) => signal.addEventListener("abort", release));
      })
      .catch(() => {
        if (signal.aborted || !wasLeading) return;
        // Another tab has stolen the lock; this one is next when that one closes.
        request(false);
      });
  }

  const onVisit = () => followsOtherTab() && !document.hidden && request(true);
  const visits = ["focus", "visibilitychange", "pointerdown", "keydown"];
  for (const visit of visits) addEventListener(visit, onVisit, true);
  request(!document.hidden);
  return () => {
    for (const visit of visits) removeEventListener(visit, onVisit, true);
    current.abort();
    setFollows(false);
  };
}
