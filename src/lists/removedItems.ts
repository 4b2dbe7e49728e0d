import { appStateAtom, appStore } from "../state/appState";
import { allListsWithBasket, findList } from "../state/listModel/listRecords";
import { applyListChange, perform, type Result } from "./perform";
import { offerUndo, sweepLeftovers } from "./rows/undoableRemoval";
import { dropItems, dropLeftovers, hideItem, removeItemsNow, showItems } from "./rules/removals";

const currentState = () => appStore.get(appStateAtom);

/** Removes an item with its sub-items, by default with an undo toast. */
export function removeItem(
  listId: string,
  itemId: string,
  { undoable = true, history = true } = {},
): Result {
  if (!undoable) {
    return perform((state) => removeItemsNow(state, listId, [itemId], Date.now(), { history }));
  }
  const result = perform((state) => hideItem(state, listId, itemId, Date.now()));
  if (!result.ok) return result;
  const { goneIds, name } = result;
  const itemsAfter = findList(currentState(), listId)?.items;
  offerUndo(name ? `Smazáno: ${name}` : "Položka smazána", {
    commit() {
      const change = dropItems(currentState(), listId, [itemId], Date.now(), { history });
      if (typeof change !== "string") applyListChange(change);
    },
    undo() {
      const untouched = findList(currentState(), listId)?.items === itemsAfter;
      perform((state) => showItems(state, listId, itemId, goneIds, !untouched));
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
