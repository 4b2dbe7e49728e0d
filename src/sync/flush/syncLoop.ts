import { appStateAtom, appStore } from "../../state/appState";
import { networkAtom } from "../../state/network";
import { canReachAccount } from "../account/accountReady";
import { serverFetchInFlightAtom, syncPausedAtom } from "../initialSync";
import { readQueue, syncQueueAtom } from "../pendingChanges";
import { queueChanged } from "../syncQueue";
import { markSynced, syncErrorAtom, withSyncStatus } from "../syncStatus";
import { followsOtherTab, followsOtherTabAtom } from "../tabs";
import { watchValue } from "../watchValue";
import { flushSyncQueue, tryFailedCreates, walkEnded } from "./flushQueue";

const throttleMs = 250;
const periodMs = 30_000;

// In the module, because the shell mounts its hooks again when the layout changes.
let lastRunAt = Number.NEGATIVE_INFINITY;
let timer: ReturnType<typeof setTimeout> | undefined;

async function flush(): Promise<void> {
  const { processed, failed } = await flushSyncQueue().catch((error) => {
    console.warn("[useSync] flush failed", error);
    throw error;
  });
  if (processed) markSynced();
  if (failed) throw new Error(appStore.get(syncErrorAtom) ?? `${failed} operací selhalo`);
}

async function run(): Promise<void> {
  // What is queued during a walk is not part of it.
  await walkEnded();
  timer = undefined;
  const isHeldBack = appStore.get(serverFetchInFlightAtom) || appStore.get(syncPausedAtom);
  if (isHeldBack || followsOtherTab() || !canReachAccount() || !readQueue().length) return;
  lastRunAt = Date.now();
  await withSyncStatus(flush, "sync failed");
}

function schedule(): void {
  // Never at once: the action that queued something may not have finished its writes.
  const wait = Math.min(throttleMs, Math.max(0, lastRunAt + throttleMs - Date.now()));
  timer ??= setTimeout(run, wait);
}

/** For all that has failed, as the server may be back. */
function retry(): void {
  tryFailedCreates();
  schedule();
}

/** Flushes soon after every change and every 30 s. Returns the function that stops it. */
export function startSyncLoop(): () => void {
  schedule();

  let seen = appStore.get(syncQueueAtom);
  const onQueue = () => {
    const before = seen;
    seen = appStore.get(syncQueueAtom);
    if (queueChanged(before, seen)) schedule();
  };
  const interval = setInterval(retry, periodMs);
  const stops = [
    appStore.sub(syncQueueAtom, onQueue),
    appStore.sub(serverFetchInFlightAtom, schedule),
    appStore.sub(syncPausedAtom, schedule),
    appStore.sub(followsOtherTabAtom, schedule),
    watchValue((get) => get(appStateAtom).auth.mode, schedule),
    watchValue((get) => get(networkAtom).connected, retry),
  ];
  return () => {
    for (const stop of stops) stop();
    clearInterval(interval);
    clearTimeout(timer);
    timer = undefined;
  };
}
