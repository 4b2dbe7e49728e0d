import { appStateAtom, appStore } from "../state/appState";
import { allListsWithBasket, findList } from "../state/listModel/listRecords";
import { showToast } from "../state/toast";
import type { ListItem } from "../state/types";
import { onStateChange } from "../state/useAppState";
import { applyListChange, perform, type Result } from "./perform";
import { dropItems, dropLeftovers, hideItem, removeItemsNow, showItems } from "./rules/removals";

/** How long a removal can be taken back: until its toast has faded, however late it was drawn. */
export const itemUndoMs = 6000;

/** Another tab may be offering to take back its own removal for as long. */
const otherTabMs = itemUndoMs + 1000;

interface HiddenItem {
  listId: string;
  goneIds: ReadonlySet<string>;
  /** The list's items as they were left; still the same when nothing has happened since. */
  itemsAfter: readonly ListItem[] | undefined;
  timer: ReturnType<typeof setTimeout>;
}

/** Removals of this page that can still be taken back, by item id. */
const hiddenItems = new Map<string, HiddenItem>();

const currentState = () => appStore.get(appStateAtom);

/** Removes an item with everything under it: it can be taken back for as long as a toast offers it. */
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
  const drop = () => {
    hiddenItems.delete(itemId);
    const change = dropItems(currentState(), listId, [itemId], Date.now(), { history });
    if (typeof change !== "string") applyListChange(change);
  };
  hiddenItems.set(itemId, {
    listId,
    goneIds,
    itemsAfter: findList(currentState(), listId)?.items,
    timer: setTimeout(drop, itemUndoMs),
  });
  showToast(name ? `Smazáno: ${name}` : "Položka smazána", {
    action: { label: "Vrátit", onClick: () => undoRemoveItem(itemId) },
  });
  return { ok: true };
}

function undoRemoveItem(itemId: string): void {
  const hidden = hiddenItems.get(itemId);
  if (!hidden) return;
  clearTimeout(hidden.timer);
  hiddenItems.delete(itemId);
  const { listId, goneIds, itemsAfter } = hidden;
  perform((state) => {
    const untouched = findList(state, listId)?.items === itemsAfter;
    return showItems(state, listId, itemId, goneIds, !untouched);
  });
}

/** Finishes removals whose page was closed before their time was up. Gives the function to stop. */
export function sweepRemovedItems(): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;

  function sweep(): void {
    timer = undefined;
    const now = Date.now();
    const state = currentState();
    const change = dropLeftovers(state, now - otherTabMs, now);
    if (change.state !== state) applyListChange(change);
    const isHidden = (item: ListItem) => item.removedAt;
    if (allListsWithBasket(change.state).some((list) => list.items.some(isHidden))) lookAgain();
  }

  function lookAgain(): void {
    timer ??= setTimeout(sweep, otherTabMs);
  }

  const stopListening = onStateChange(lookAgain);
  sweep();
  return () => {
    stopListening();
    clearTimeout(timer);
  };
}
