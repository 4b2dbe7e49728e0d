import { newClientId } from "../../state/ids";
import { childItems, itemById, liveItemById } from "../../state/listModel/itemTree";
import { replaceList } from "../../state/listModel/listRecords";
import { propagateParentChecks, withChecks } from "../../state/listModel/parentChecks";
import { sortLists } from "../../state/listOrder";
import type { AppState, ListItem, ShoppingList } from "../../state/types";
import { nestedEntities } from "../../sync/entityRegistry";
import type { StateChange } from "../../sync/pendingChanges";
import { rowCreateOps } from "../../sync/recordOps";
import { nextSortOrder } from "../../utils/rowTree";
import { editableList, type Refusal } from "./change";
import { afterBasketCreate, itemUpdateOps } from "./serverChanges";

/** The fields of a new item; all but the name have a default. */
export type NewItem = Partial<Omit<ListItem, "id" | "serverId" | "removedAt" | "sortOrder">>;

/** Adds items at the end of their levels, all in one change. */
export function addItems(
  state: AppState,
  listId: string,
  fields: readonly NewItem[],
): (StateChange & { ids: string[] }) | Refusal {
  const list = editableList(state, listId);
  if (typeof list === "string") return list;
  const items = fields.map(newItem);
  return { ...insertItems(state, list, items), ids: items.map(({ id }) => id) };
}

export function addItem(
  state: AppState,
  listId: string,
  fields: NewItem,
): (StateChange & { id: string }) | Refusal {
  const change = addItems(state, listId, [fields]);
  if (typeof change === "string") return change;
  const { ids, ...added } = change;
  return { ...added, id: ids.join() };
}

/** The default target for new items: the active list, or the first one. */
export function listToFill(state: AppState): string | null {
  const { activeListId, lists, basket } = state;
  const isThere = [...lists, basket].some((list) => list?.id === activeListId);
  return (isThere ? activeListId : sortLists(lists)[0]?.id) ?? null;
}

export function newItem(fields: NewItem): ListItem {
  const { idPrefix, newDefaults } = nestedEntities.item;
  const createdAt = new Date().toISOString();
  return { name: "", createdAt, ...newDefaults, ...fields, id: newClientId(idPrefix) };
}

/** Inserts new items into an editable list. Parents must come before their sub-items. */
export function insertItems(
  state: AppState,
  list: ShoppingList,
  newItems: readonly ListItem[],
): StateChange {
  const { user } = state.auth;
  const author = list.isShared && (user?.name || user?.email);
  const added = atLevelEnds(list, newItems).map((item) =>
    author ? { ...item, createdBy: author } : item,
  );
  const items = [...list.items, ...added];
  const parentIds = new Set(added.map(({ parentId }) => parentId));
  const checks = new Map<string, boolean>();
  for (const parentId of parentIds) propagateParentChecks(items, parentId, checks);
  const settled = withChecks(items, checks);

  const ops = settled
    .slice(list.items.length)
    .flatMap((item) => rowCreateOps("item", list, item, itemById(settled, item.parentId)));
  const parentOps = [...checks].flatMap(([id, checked]) => {
    const parent = itemById(list.items, id);
    return parent ? itemUpdateOps(parent, { checked }) : [];
  });
  return {
    state: replaceList(state, { ...list, items: settled }),
    ops: afterBasketCreate(list, [...ops, ...parentOps]),
  };
}

/** Assigns `sortOrder`. An item without a live parent goes to the top level. */
function atLevelEnds(list: ShoppingList, newItems: readonly ListItem[]): ListItem[] {
  const newIds = new Set(newItems.map(({ id }) => id));
  const positions = new Map<string | null, number>();
  return newItems.map((item) => {
    const wanted = item.parentId ?? null;
    const hasParent = wanted && (newIds.has(wanted) || liveItemById(list.items, wanted));
    const parentId = hasParent ? wanted : null;
    const sortOrder = positions.get(parentId) ?? nextSortOrder(childItems(list.items, parentId));
    positions.set(parentId, sortOrder + 1);
    return { ...item, parentId, sortOrder };
  });
}
