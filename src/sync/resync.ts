import { appStore } from "../state/appState";
import { canReachAccount } from "./account/accountReady";
import { syncPausedAtom } from "./initialSync";
import { refreshFromServer } from "./refresh";
import { refreshRequestsAtom } from "./syncStatus";
import { followsOtherTab, followsOtherTabAtom } from "./tabs";

const retryMs = 30_000;

/** How many of the requests a refresh has answered. */
let served = 0;

/**
 * Answers `requestRefresh`. The tree is known to be stale, so a refresh that can't run or fails is
 * made up for. Returns the function that stops it.
 */
export function serveRefreshRequests(): () => void {
  let running = 0;

  async function serve(): Promise<void> {
    const requests = appStore.get(refreshRequestsAtom);
    if (requests <= served) return;
    if (appStore.get(syncPausedAtom) || followsOtherTab() || !canReachAccount()) return;
    running++;
    try {
      await refreshFromServer();
      served = Math.max(served, requests);
    } catch {
      // The timer tries again.
    }
    running--;
  }

  const timer = setInterval(() => {
    // On a slow line, a refresh takes longer than this.
    if (!running) void serve();
  }, retryMs);
  const stops = [refreshRequestsAtom, syncPausedAtom, followsOtherTabAtom].map((input) =>
    appStore.sub(input, serve),
  );
  void serve();
  return () => {
    for (const stop of stops) stop();
    clearInterval(timer);
  };
}
