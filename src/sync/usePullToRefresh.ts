import { useAtomValue } from "jotai";
import { useCallback, useEffect } from "react";
import { accessTokenAtom } from "../auth/session";
import { appStore } from "../state/appState";
import { beginBusy } from "../state/busy";
import { serverIdOf } from "../state/listModel/listRecords";
import { networkAtom } from "../state/network";
import type { ServerId, ShoppingList } from "../state/types";
import { canReachAccount } from "./account/accountReady";
import { syncPausedAtom } from "./initialSync";
import { isRecentlyCreated } from "./recentlyCreated";
import { markSynced, withSyncStatus } from "./syncStatus";

type List = Pick<ShoppingList, "serverId" | "deletedAt">;

// The merge stays out of the first load.
const loadRefresh = () => import("./refresh");

const canRefresh = () => canReachAccount() && !appStore.get(syncPausedAtom);

/** The server id of a list that can be refreshed. */
const refreshableId = (list: List | null | undefined) =>
  list?.deletedAt ? null : serverIdOf(list);

async function refresh(listId: ServerId | undefined): Promise<void> {
  if (listId === null || !canRefresh()) return;
  const endBusy = beginBusy();
  await withSyncStatus(async () => {
    const { refreshFromServer, refreshList } = await loadRefresh();
    await (listId ? refreshList(listId) : refreshFromServer());
    markSynced();
  }, "Refresh selhal");
  endBusy();
}

/** The handler of a pull-to-refresh gesture: for one list, or without one for the whole account. */
export function usePullToRefresh(list?: List | null): () => Promise<void> {
  const listId = list === undefined ? undefined : refreshableId(list);
  return useCallback(() => refresh(listId), [listId]);
}

/** Reloads a list when its page opens, and again when the server comes within reach. */
export function useListItemsRefresh(list: List | null | undefined): void {
  const listId = refreshableId(list);
  const { connected } = useAtomValue(networkAtom);
  const hasToken = useAtomValue(accessTokenAtom) !== null;
  const isPaused = useAtomValue(syncPausedAtom);
  const isDue = connected && hasToken && !isPaused;

  useEffect(() => {
    // The server may not have all items of a new list yet.
    if (!listId || !isDue || !canRefresh() || isRecentlyCreated(listId)) return;
    let isOpen = true;
    loadRefresh()
      .then(({ refreshList }) => refreshList(listId, () => isOpen))
      .catch(() => {
        // The page keeps its local data.
      });
    return () => {
      isOpen = false;
    };
  }, [listId, isDue]);
}
