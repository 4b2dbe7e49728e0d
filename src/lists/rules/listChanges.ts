import { listPhotoIds } from "../../photos/photoCleanup";
import { basketId } from "../../state/listConstants";
import { isMainBasket, serverIdOf, updateListOrBasket } from "../../state/listModel/listRecords";
import { sortLists } from "../../state/listOrder";
import type { AppState, ShoppingList } from "../../state/types";
import { addRecord, removeRecord } from "../../sync/entityRecords";
import type { ListPatch } from "../../sync/payloads/lists";
import type { StateChange } from "../../sync/pendingChanges";
import { folderOp, recordOp, withoutClearFlags } from "../../sync/recordOps";
import { makeSingletonOp } from "../../sync/syncOp";
import { changedSortOrders } from "../../utils/rowTree";
import {
  editableList,
  isRemovable,
  type ListChange,
  listOutsideTrash,
  type Refusal,
} from "./change";
import { listUpdateOps } from "./serverChanges";

export function setActive(state: AppState, listId: string): StateChange | Refusal {
  // Not `listOutsideTrash`: a trashed list is ignored without a toast.
  const list = state.lists.find(({ id }) => id === listId);
  if (!list && listId !== basketId) return "missing";
  if (state.activeListId === listId) return { state };
  const shoppingListId = serverIdOf(list);
  return {
    state: { ...state, activeListId: listId },
    ops: shoppingListId
      ? [makeSingletonOp("activeShoppingList", "upsert", { shoppingListId })]
      : [],
  };
}

export function addList(state: AppState, fields: Partial<ShoppingList>, now: Date) {
  return addRecord(state, "list", { createdAt: now.toISOString(), ...fields });
}

function changeList(state: AppState, list: ShoppingList, patch: ListPatch): StateChange {
  const fields = withoutClearFlags(patch);
  return {
    state: updateListOrBasket(state, list.id, (found) => ({ ...found, ...fields })),
    ops: listUpdateOps(list, patch),
  };
}

export function updateList(
  state: AppState,
  listId: string,
  patch: ListPatch,
): StateChange | Refusal {
  const list = editableList(state, listId);
  return typeof list === "string" ? list : changeList(state, list, patch);
}

/** The changes that a locked list allows: unlocking and grouping. */
export function updateLockedList(
  state: AppState,
  listId: string,
  patch: Pick<ListPatch, "locked" | "showCategories">,
): StateChange | Refusal {
  const list = listOutsideTrash(state, listId);
  return typeof list === "string" ? list : changeList(state, list, patch);
}

/** Removes a list from the device. One shared by another user is only left, not deleted for all. */
export function leaveList(state: AppState, list: ShoppingList): StateChange {
  const removal = removeRecord(state, "list", list.id);
  return list.sharedBy ? { ...removal, ops: recordOp("delete", "listShare", list) } : removal;
}

/** Moves an own list to the trash. One shared by another user is dropped with its photos. */
export function removeList(state: AppState, listId: string, now: Date): ListChange | Refusal {
  const list = listOutsideTrash(state, listId);
  if (typeof list === "string") return list;
  if (!isRemovable(list)) return "locked";
  if (isMainBasket(list)) return "missing";
  const change = leaveList(state, list);
  if (list.sharedBy) {
    const warning = "[useLists] úklid fotek opuštěného košíku selhal";
    return { ...change, photos: { ids: listPhotoIds(list), warning } };
  }
  const trashed = { ...list, deletedAt: now.toISOString() };
  return { ...change, state: { ...change.state, trash: [trashed, ...state.trash] } };
}

export function moveListToFolder(
  state: AppState,
  listId: string,
  folderId: string | null,
): StateChange | Refusal {
  const list = editableList(state, listId);
  if (typeof list === "string") return list;
  return {
    state: updateListOrBasket(state, listId, (found) => ({ ...found, folderId })),
    ops: [folderOp("listFolder", list, folderId, state.folders)],
  };
}

/** Puts the lists into the order of the ids. */
export function reorderLists(state: AppState, listIds: readonly string[]): StateChange {
  const positionOf = ({ id, order }: ShoppingList) => ({ id, sortOrder: order ?? undefined });
  const before = sortLists(state.lists.filter(({ id }) => listIds.includes(id))).map(positionOf);
  const after = listIds.flatMap((id) => before.find((list) => list.id === id) ?? []);
  const positions = changedSortOrders(before, after);
  const isMoved = ({ id }: ShoppingList) => positions.has(id);
  const moved = state.lists.filter(isMoved);
  if (!moved.length) return { state };
  return {
    state: {
      ...state,
      lists: state.lists.map((list) =>
        isMoved(list) ? { ...list, order: positions.get(list.id) } : list,
      ),
    },
    ops: moved.flatMap((list) =>
      recordOp("update", "listOrder", list, { sortOrder: positions.get(list.id) }),
    ),
  };
}

/** A new favourite moves to the top when the lists are ordered manually. */
export function toggleListFavorite(state: AppState, listId: string): StateChange | Refusal {
  const list = state.lists.find(({ id }) => id === listId);
  if (!list) return "missing";
  const fav = !list.fav;
  const orders = state.lists.flatMap(({ order }) => order ?? []);
  const first = fav && orders.length ? { order: Math.min(0, ...orders) - 1 } : {};
  return {
    state: updateListOrBasket(state, listId, (found) => ({ ...found, fav, ...first })),
    ops: [
      ...recordOp("update", "listFavorite", list, { isFavorite: fav }),
      ...("order" in first
        ? recordOp("update", "listOrder", list, { sortOrder: first.order })
        : []),
    ],
  };
}
