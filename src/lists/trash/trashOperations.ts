import { dropPhotos } from "../../photos/photoCleanup";
import { appStore, currentState } from "../../state/appState";
import { serverIdOf } from "../../state/listModel/listRecords";
import { onStateChange } from "../../state/useAppState";
import { mergedAtAtom } from "../../sync/initialSync";
import {
  applyChange,
  isCreateQueued,
  readQueue,
  type StateChange,
} from "../../sync/pendingChanges";
import { recordOp } from "../../sync/recordOps";
import { makeSyncOp } from "../../sync/syncOp";
import { isTrashExpired } from "./trashExpiry";
import {
  listTrash,
  mapPlaceTrash,
  recipeTrash,
  type TrashEntry,
  type TrashKind,
} from "./trashKinds";

/** Restores a record. The fallback is for one that never went through the trash. */
export function restoreFromTrash<Row extends TrashEntry>(
  kind: TrashKind<Row>,
  id: string,
  fallback: Row | null = null,
): Row | null {
  const state = currentState();
  const trashed = kind.trashed(state);
  const entry = trashed.find((row) => row.id === id) ?? fallback;
  if (!entry) return null;
  const restored = { ...entry, deletedAt: undefined };
  const live = [...kind.live(state).filter((row) => row.id !== id), restored];
  const left = trashed.filter((row) => row.id !== id);
  const serverId = serverIdOf(entry);
  const restore = makeSyncOp({
    type: "update",
    entity: kind.restoreEntity,
    clientId: id,
    serverId,
  });
  applyChange({
    state: kind.withBoth(state, live, left),
    // The server lacks what went to the trash while its kind was device-only, or before the sign-in.
    ops:
      serverId || isCreateQueued(kind.entity, id)
        ? [restore]
        : kind.upload(state, restored, readQueue()),
  });
  return restored;
}

/** Deletes a record for good. */
export function purgeFromTrash<Row extends TrashEntry>(kind: TrashKind<Row>, id: string): void {
  const entries = kind.trashed(currentState()).filter((row) => row.id === id);
  purge(kind, entries, "purged");
}

/** One by one: the server's trash may hold what was deleted elsewhere and never shown here. */
export function emptyTrash<Row extends TrashEntry>(kind: TrashKind<Row>): void {
  purge(kind, kind.trashed(currentState()), "emptied");
}

function purge<Row extends TrashEntry>(
  kind: TrashKind<Row>,
  entries: readonly Row[],
  reason: "purged" | "emptied",
): void {
  if (!entries.length) return;
  const ops = entries.flatMap((entry) => recordOp("delete", kind.purgeEntity, entry));
  drop(kind, entries, reason, ops);
}

function drop<Row extends TrashEntry>(
  kind: TrashKind<Row>,
  entries: readonly Row[],
  reason: "purged" | "emptied" | "expired",
  ops?: StateChange["ops"],
): void {
  const state = currentState();
  const left = kind.trashed(state).filter((row) => !entries.includes(row));
  applyChange({ state: kind.withBoth(state, kind.live(state), left), ops });
  const { photos } = kind;
  if (!photos) return;
  const warning = `[useTrash] úklid fotek ${photos[reason]} selhal`;
  dropPhotos(entries.flatMap(photos.idsOf), warning);
}

/**
 * What was restored elsewhere must not expire here with its photos. So a synced entry has to be in the
 * trash at a merge after its time: the device may have been off, or the page suspended.
 */
function dropExpired<Row extends TrashEntry>(kind: TrashKind<Row>): void {
  const mergedAt = appStore.get(mergedAtAtom);
  const expired = kind
    .trashed(currentState())
    .filter((entry) => isTrashExpired(entry, serverIdOf(entry) ? mergedAt : Date.now()));
  if (expired.length) drop(kind, expired, "expired");
}

/** Removes expired entries, now and whenever a trash changes. */
export function expireTrash(): () => void {
  let seen: unknown[] = [];
  const check = () => {
    const { trash, recipeTrash: recipes, mapPlaceTrash: places } = currentState();
    const current = [trash, recipes, places, appStore.get(mergedAtAtom)];
    if (current.every((value, position) => value === seen[position])) return;
    seen = current;
    dropExpired(listTrash);
    dropExpired(recipeTrash);
    dropExpired(mapPlaceTrash);
  };
  check();
  const stops = [onStateChange(check), appStore.sub(mergedAtAtom, check)];
  return () => {
    for (const stop of stops) stop();
  };
}
