import { atom } from "jotai";
import { appStore } from "../state/appState";
import { acquireLock } from "../utils/acquireLock";
import { runInOneTab } from "../utils/runInOneTab";

/** Other tabs see a localStorage write a moment late; they must not start from the old queue. */
export const handOverMs = 150;

/** Resolves to the function that releases the lock. */
let syncLock: Promise<() => void> | undefined;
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
  syncLock ??= acquireLock("zelvio_sync_walk");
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

/** Called once. The tab that the user has last used leads. */
export function leadTabs(): void {
  runInOneTab(
    "zelvio_leading_tab",
    () => () => {},
    (leads) => appStore.set(followsOtherTabAtom, !leads),
  );
}
