import { authReadyAtom } from "../../auth/authReady";
import { subscribeSandboxOwner } from "../../auth/sandboxOwner";
import { accessTokenAtom, authSubjectAtom } from "../../auth/session";
import { isNativeAndroid } from "../../native/platform";
import { appStateAtom, appStore } from "../../state/appState";
import { beginBusy } from "../../state/busy";
import { networkAtom } from "../../state/network";
import { isPreviewMode } from "../../state/previewMode";
import { waitForHub } from "../hub/hubConnection";
import { initialSyncDoneAtom, syncPausedAtom } from "../initialSync";
import { pullAccount } from "../refresh";
import { markSynced, withSyncStatus } from "../syncStatus";
import { followsOtherTab, followsOtherTabAtom } from "../tabs";
import { watchValue } from "../watchValue";
import { holdsOwnData, isAccountReady } from "./accountReady";
import { authIdentityKey, firstMerge } from "./firstMerge";

/** Links that wait to be accepted hold the merge back; each event says that one came or went. */
export interface PendingLinks {
  isPending(): boolean;
  events: readonly string[];
}

const retryMs = 30_000;

/** The account that was merged during this page's life. */
let mergedKey: string | undefined;
let isRunning = false;
let looksAgain = false;

const markReady = () => appStore.set(initialSyncDoneAtom, true);

async function merge(key: string): Promise<void> {
  await waitForHub();
  try {
    if (!(await pullAccount({ amend: firstMerge }))) return;
  } catch (error) {
    console.warn("[useServerListsSync] fetch failed", error);
    throw error;
  }
  mergedKey = key;
  markSynced();
}

async function run(key: string): Promise<void> {
  isRunning = true;
  const endBusy = beginBusy();
  appStore.set(syncPausedAtom, isNativeAndroid());
  await withSyncStatus(() => merge(key), "Sync selhal");
  isRunning = false;
  endBusy();
  appStore.set(syncPausedAtom, false);
  markReady();
}

async function look(links: PendingLinks): Promise<void> {
  looksAgain = isRunning;
  if (isRunning) return;
  const { auth, serverMergedKey, migrationDone } = appStore.get(appStateAtom);
  const hasToken = Boolean(appStore.get(accessTokenAtom));
  if (!appStore.get(networkAtom).connected) return markReady();
  if (!appStore.get(authReadyAtom)) return;
  if (auth.mode !== "logged") {
    // On the phone a token may come before its user does.
    if (!hasToken || !isNativeAndroid()) markReady();
    return;
  }
  // The switch of accounts ends in a reload; until then the splash hides the other account's data.
  if (!holdsOwnData()) return;

  const key = authIdentityKey(auth);
  const isHeldBack = !isAccountReady() || links.isPending() || followsOtherTab();
  if (serverMergedKey === key || isHeldBack) markReady();
  if (mergedKey === key || isHeldBack || !migrationDone) return;
  await run(key);
  if (looksAgain) await look(links);
}

/** Merges the account once per page load and lets the splash go. Returns the function that stops it. */
export function watchStartupSync(links: PendingLinks): () => void {
  if (isPreviewMode()) return () => {};
  const lookNow = () => void look(links);
  const stops = [
    watchValue((get) => get(appStateAtom).auth, lookNow),
    watchValue((get) => get(appStateAtom).migrationDone, lookNow),
    watchValue((get) => get(networkAtom).connected, lookNow),
    appStore.sub(authReadyAtom, lookNow),
    appStore.sub(accessTokenAtom, lookNow),
    appStore.sub(authSubjectAtom, lookNow),
    appStore.sub(followsOtherTabAtom, lookNow),
    subscribeSandboxOwner(lookNow),
  ];
  for (const event of links.events) addEventListener(event, lookNow);
  // A merge that has failed is tried again.
  const retry = setInterval(lookNow, retryMs);
  lookNow();
  return () => {
    clearInterval(retry);
    for (const stop of stops) stop();
    for (const event of links.events) removeEventListener(event, lookNow);
  };
}
