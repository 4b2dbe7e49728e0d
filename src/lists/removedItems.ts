import { listItemPhotoIds } from "../photos/photoCleanup";
import { currentState } from "../state/appState";
import { allListsWithBasket, findList, mapAllLists } from "../state/listModel/listRecords";
import type { RemovedEntry, ShoppingList } from "../state/types";
import { applyListChange, perform, type Result } from "./perform";
import { offerUndo, sweepLeftovers } from "./rows/undoableRemoval";
import { dropItems, dropLeftovers, hideItems, removeItemsNow, showItems } from "./rules/removals";
import { trashRetentionDays } from "./trash/trashExpiry";

/** The toast when an item disappears while it is edited. */
export const itemGoneText = "Položka byla mezitím smazána";

/** Removes an item with its sub-items, by default with an undo toast. */
export function removeItem(
  listId: string,
  itemId: string,
  { undoable = true, history = true } = {},
): Result {
  return undoable
    ? removeItemsWithUndo(listId, [itemId], { history })
    : perform((state) => removeItemsNow(state, listId, [itemId], Date.now(), { history }));
}

/** Removes items of any level with their sub-items. One undo toast brings all of them back. */
export function removeItemsWithUndo(
  listId: string,
  itemIds: readonly string[],
  { history = true } = {},
): Result {
  const result = perform((state) => hideItems(state, listId, itemIds, Date.now()));
  if (!result.ok) return result;
  const { goneIds, names } = result;
  const itemsAfter = findList(currentState(), listId)?.items;
  offerUndo(names ? `Smazáno: ${names}` : "Položka smazána", {
    commit() {
      for (const itemId of itemIds) {
        const change = dropItems(currentState(), listId, [itemId], Date.now(), { history });
        if (typeof change !== "string") applyListChange(change);
      }
    },
    undo() {
      const untouched = findList(currentState(), listId)?.items === itemsAfter;
      perform((state) => showItems(state, listId, itemIds, goneIds, !untouched));
    },
  });
  return { ok: true };
}

function dropHiddenBefore(time: number): void {
  const state = currentState();
  const change = dropLeftovers(state, time, Date.now());
  if (change.state !== state) applyListChange(change);
}

/** Commits the removals that could still be undone. */
export const commitRemovedItems = () => dropHiddenBefore(Number.POSITIVE_INFINITY);

export function sweepRemovedItems(): () => void {
  return sweepLeftovers({
    dropHiddenBefore,
    hasHiddenRows: (state) =>
      allListsWithBasket(state).some((list) => list.items.some((item) => item.removedAt)),
  });
}

/**
 * Makes room in a full localStorage: the lists' histories have no limit, and after a few years of
 * shopping they take up most of it. Keeps what the trash would. False when there is nothing older.
 */
export function dropOldHistory(): boolean {
  const keptSince = Date.now() - trashRetentionDays * 86_400_000;
  const isOld = ({ removedAt }: RemovedEntry) => removedAt < keptSince;
  const state = currentState();
  const old = allListsWithBasket(state).flatMap((list) => list.removedItems?.filter(isOld) ?? []);
  if (!old.length) return false;
  const withoutOld = (list: ShoppingList) =>
    list.removedItems?.some(isOld)
      ? { ...list, removedItems: list.removedItems.filter((entry) => !isOld(entry)) }
      : list;
  applyListChange({
    state: mapAllLists(state, withoutOld),
    photos: { ids: listItemPhotoIds(old), warning: "[useLists] úklid fotek z historie selhal" },
  });
  return true;
}
