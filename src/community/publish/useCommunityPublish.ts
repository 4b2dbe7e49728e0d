/*
 * Tracks whether a list is public and carries out publishing and withdrawing. The hook asks the
 * server for the state of a list it knows and copies the published flag into the app state.
 * publish first sends pending changes through sendChangesOf, then gathers photos and symbols with
 * attachmentsOf, and finally adopts the state and moderation result from the reply. A version
 * counter ties these together, so that a slow state reply can't overwrite the outcome of a later
 * action.
 */
import { useEffect, useRef, useState } from "react";
import { commitRemovedItems } from "../../lists/removedItems";
import { useOneRequest } from "../../sharing/useOneRequest";
import { appStateAtom, appStore, currentState } from "../../state/appState";
import { liveItems } from "../../state/listModel/itemTree";
import {
  allListsWithBasket,
  findList,
  serverIdOf,
  updateListOrBasket,
} from "../../state/listModel/listRecords";
import { photoRefIds } from "../../state/photoRefs";
import { getPhotos } from "../../state/photoStore";
import { showToast } from "../../state/toast";
import type { ShoppingList } from "../../state/types";
import { useAppState } from "../../state/useAppState";
import { serverTextOr } from "../../sync/apiErrors";
import {
  type CommunityPublishState,
  getCommunityPublishState,
  type ModerationResult,
  type PublishAttachments,
  publishShoppingList,
  unpublishShoppingList,
} from "../../sync/calls/community";
import { isDomainLocal } from "../../sync/deviceOnly";
import { flushQueueQuietly } from "../../sync/flush/flushQueue";
import { readQueue } from "../../sync/pendingChanges";
import { isPoint } from "../../utils/geo";
import { communityPhotoUploads } from "./publishRules";

/** Mirrors what the server says; nothing is queued. */
function setPublished(listId: string, isPublished: boolean): void {
  // Avoids a state update when nothing changes; a missing flag counts as not published.
  if (Boolean(findList(currentState(), listId)?.isPublished) === isPublished) return;
  appStore.set(appStateAtom, (state) =>
    updateListOrBasket(state, listId, (list) => ({ ...list, isPublished })),
  );
}

/** The server publishes its own copy, so a place or note deleted here must be gone there first. */
async function sendChangesOf(listId: string): Promise<boolean> {
  // Has to precede the flush, or removals committed afterwards would miss it.
  commitRemovedItems();
  const walk = await flushQueueQuietly();
  // An item's operation doesn't name its list, and a deleted item is in none.
  const otherItemIds = new Set<string | null>(
    allListsWithBasket(currentState())
      .filter(({ id }) => id !== listId)
      .flatMap(({ items, removedItems = [] }) => [items, ...removedItems.map((gone) => gone.items)])
      .flatMap((items) => items.map(({ id }) => id)),
  );
  // An item's change blocks publishing unless the item is known to belong to another list. So a
  // deleted item, found in no list, blocks it while its change is queued or if the flush dropped
  // it. The price is that a deletion from another list can block it too.
  return ![...readQueue(), ...(walk?.dropped ?? [])].some(({ entity, clientId }) =>
    entity === "item" ? !otherItemIds.has(clientId) : clientId === listId,
  );
}

async function attachmentsOf(listId: string): Promise<PublishAttachments> {
  const state = currentState();
  const items = liveItems(findList(state, listId)?.items);
  // Loads photos of places on the map alone, as communityPhotoUploads would skip the others.
  const photoIds = items.filter(isPoint).flatMap((item) => photoRefIds(item.photos));
  // With photos kept on the device none are sent, and a failed read publishes the list without
  // them instead of failing it.
  const srcById = isDomainLocal(state.prefs, "photos")
    ? {}
    : await getPhotos(photoIds).catch(() => ({}));
  const placePhotos = communityPhotoUploads(items, srcById);
  const symbols = (state.mapSymbols ?? []).map(({ code, emoji }) => [code, emoji]);
  return {
    ...(placePhotos.length > 0 && { placePhotos }),
    ...(symbols.length > 0 && { customSymbols: Object.fromEntries(symbols) }),
  };
}

/** Whether one of the user's lists is in the community, and publishing and withdrawing it. */
export function useCommunityPublish(list: ShoppingList | null) {
  const isLogged = useAppState((state) => state.auth.mode === "logged");
  const staysOnDevice = useAppState((state) => isDomainLocal(state.prefs, "lists"));
  const listId = list?.id ?? "";
  // Null for lists that stay on the device, which makes isServerList false and keeps the effect
  // from asking the server.
  const serverId = staysOnDevice ? null : serverIdOf(list);
  const [state, setState] = useState<CommunityPublishState | null>(null);
  const { busy, run } = useOneRequest();
  // Incremented to discard the reply of a state request in flight.
  const version = useRef(0);

  useEffect(() => {
    if (!isLogged || !serverId) return;
    // Remembered before the request; any publish, withdrawal or change of list in the meantime
    // raises the version and makes the reply stale.
    const asked = version.current;
    getCommunityPublishState(serverId).then(
      (known) => {
        if (asked !== version.current) return;
        setState(known);
        if (known) setPublished(listId, known.isPublished);
      },
      // The list's own flag stands in for the state.
      () => {},
    );
    // Clears the state as well, so the next list doesn't briefly show that of the previous one.
    return () => {
      version.current++;
      setState(null);
    };
  }, [isLogged, serverId, listId]);

  function takeState(known: CommunityPublishState | null): void {
    // Raised even though the state is set right after, because a state request sent earlier may
    // still answer.
    version.current++;
    setState(known);
  }

  /** Null when nothing reached moderation; a toast has said why. */
  async function publish(): Promise<ModerationResult | null> {
    // Filled inside the callback and returned after it, so it stays null if the work stops early
    // or throws.
    let result: ModerationResult | null = null;
    await run(serverTextOr("Publikace se nepovedla"), async () => {
      // Stops before anything is published, as the server's copy may still hold what was deleted
      // here.
      if (!(await sendChangesOf(listId))) {
        showToast("Seznam se ještě ukládá na server, zkus to za chvíli");
        return;
      }
      const reply = await publishShoppingList(serverId, await attachmentsOf(listId));
      // Taken before the moderation result is looked at, since the state is valid for a rejected
      // publication too.
      takeState(reply.state);
      result = reply.moderation;
      if (!result) throw new Error("The reply has no moderation result");
      // A rejection leaves the local flag untouched and shows no toast here; the caller gets the
      // result with its reasons.
      if (!result.isApproved) return;
      setPublished(listId, true);
      showToast("Košík je v Komunitě");
    });
    return result;
  }

  const unpublish = () =>
    run(serverTextOr("Stažení se nepovedlo"), async () => {
      takeState(await unpublishShoppingList(serverId));
      setPublished(listId, false);
      showToast("Košík už v Komunitě není");
    });

  // Until the server has answered, isPublished falls back on the list's own flag, while
  // hasUserName stays null, which the checklist treats as met.
  return {
    isLogged,
    isServerList: Boolean(serverId),
    placeCount: liveItems(list?.items).filter(isPoint).length,
    isPublished: state?.isPublished ?? Boolean(list?.isPublished),
    isOutdated: state?.isOutdated ?? false,
    hasAcceptedRules: state?.hasAcceptedRules ?? false,
    hasUserName: state?.hasUserName ?? null,
    busy,
    publish,
    unpublish,
  };
}
