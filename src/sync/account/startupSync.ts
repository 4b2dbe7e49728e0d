import { isNativeAndroid } from "../../native/platform";
import { appStore, currentState } from "../../state/appState";
import { beginBusy } from "../../state/busy";
import { networkAtom } from "../../state/network";
import { isPreviewMode } from "../../state/previewMode";
import { createTaskQueue } from "../../utils/taskQueue";
import { waitForHub } from "../hub/hubConnection";
import {
  initialSyncDoneAtom,
  mergedAtAtom,
  startupMergeEndedAtom,
  syncPausedAtom,
} from "../initialSync";
import { pullAccount } from "../refresh";
import { markSynced, withSyncStatus } from "../syncStatus";
import { followsOtherTab, followsOtherTabAtom } from "../tabs";
import { holdsOwnData, isAccountReady, isStartSettled } from "./accountReady";
import { firstMerge } from "./firstMerge";
import { watchAccount } from "./watchAccount";

/** Links that wait to be accepted hold the merge back; each event says that one came or went. */
export interface PendingLinks {
  isPending(): boolean;
  events: readonly string[];
}

/** A device's first merge holds the splash. Later ones can wait for a slow hub, or they run twice. */
const hubWaitMs = { first: 2000, later: 10_000 };

const inTurn = createTaskQueue();

const markReady = () => appStore.set(initialSyncDoneAtom, true);

function markEnded(): void {
  markReady();
  appStore.set(startupMergeEndedAtom, true);
}

async function merge(): Promise<void> {
  try {
    if (await pullAccount({ amend: firstMerge })) markSynced();
  } catch (error) {
    console.warn("[useServerListsSync] fetch failed", error);
    throw error;
  }
}

async function run(): Promise<void> {
  // Before sync is paused, so that changes are sent meanwhile.
  await waitForHub(isStartSettled() ? hubWaitMs.later : hubWaitMs.first);
  const endBusy = beginBusy();
  appStore.set(syncPausedAtom, isNativeAndroid());
  await withSyncStatus(merge, "Sync selhal");
  endBusy();
  appStore.set(syncPausedAtom, false);
  markEnded();
}

async function check(links: PendingLinks): Promise<void> {
  if (!appStore.get(networkAtom).connected) return markEnded();
  if (isStartSettled()) markReady();
  // The switch of accounts ends in a reload; until then the splash hides the other account's data.
  if (!holdsOwnData()) return;
  const mayMerge = isAccountReady() && !links.isPending() && !followsOtherTab();
  // A plain refresh may have come before the device's first merge, which does more.
  const isMerged = appStore.get(mergedAtAtom) && isStartSettled();
  if (!mayMerge || isMerged) return markEnded();
  if (currentState().migrationDone) await run();
}

/** Merges the account once per page load and dismisses the splash. Returns the function that stops it. */
export function watchStartupSync(links: PendingLinks): () => void {
  if (isPreviewMode()) return () => {};
  const checkNow = () => void inTurn(() => check(links));
  const stops = [watchAccount(checkNow), appStore.sub(followsOtherTabAtom, checkNow)];
  for (const event of links.events) addEventListener(event, checkNow);
  return () => {
    for (const stop of stops) stop();
    for (const event of links.events) removeEventListener(event, checkNow);
  };
}
