import { categoryMap, shownCategoryOf } from "../../catalogue/categories";
import {
  categoryOf,
  emptyCategoriesOf,
  levelOwner,
  mergeCategoryOrder,
  otherCategory,
  withLevel,
  withLevelItems,
} from "../../state/listModel/categoryLevels";
import { childItems } from "../../state/listModel/itemTree";
import { replaceList } from "../../state/listModel/listRecords";
import type { AppState } from "../../state/types";
import type { ItemPatch } from "../../sync/payloads/lists";
import type { StateChange } from "../../sync/pendingChanges";
import { editableList, inSequence, type Refusal } from "./change";
import { removeItemsNow } from "./removals";
import { patchItems } from "./serverChanges";

type ParentId = string | null;

export interface CategoryAssignment {
  itemId: string;
  category?: string | null;
}

/** Changes the categories of several siblings. */
export function updateItemCategories(
  state: AppState,
  listId: string,
  assignments: readonly CategoryAssignment[],
  parentId: ParentId = null,
): (StateChange & { count: number }) | Refusal {
  const list = editableList(state, listId);
  if (typeof list === "string") return list;
  const wanted = new Map(
    assignments.map(({ itemId, category }) => [itemId, category || otherCategory]),
  );
  const changed = childItems(list.items, parentId).filter((item) => {
    const category = wanted.get(item.id);
    return category && category !== categoryOf(item);
  });
  if (!changed.length) return { state, count: 0 };
  const patches = new Map<string, ItemPatch>(
    changed.map(({ id }) => [id, { category: wanted.get(id) }]),
  );
  const { items, ops } = patchItems(list, patches);
  return {
    state: replaceList(state, withLevelItems(list, parentId, items, changed.map(categoryOf))),
    ops,
    count: changed.length,
  };
}

/** Shows an empty category section in a level. */
export function addEmptyCategory(
  state: AppState,
  listId: string,
  key: string,
  parentId: ParentId = null,
): StateChange | Refusal {
  const list = editableList(state, listId);
  if (typeof list === "string") return list;
  const owner = levelOwner(list, parentId);
  const level = childItems(list.items, parentId);
  const shown = emptyCategoriesOf(owner);
  if (!key || shown.includes(key) || level.some((item) => categoryOf(item) === key)) {
    return { state };
  }
  const emptyCategories = [...shown, key];
  const categoryOrder = mergeCategoryOrder(owner.categoryOrder, level, level, emptyCategories);
  return {
    state: replaceList(state, withLevel(list, parentId, { emptyCategories, categoryOrder })),
  };
}

export function removeEmptyCategory(
  state: AppState,
  listId: string,
  key: string,
  parentId: ParentId = null,
): StateChange | Refusal {
  const list = editableList(state, listId);
  if (typeof list === "string") return list;
  const { emptyCategories, categoryOrder } = levelOwner(list, parentId);
  const others = (keys: string[] = []) => keys.filter((other) => other !== key);
  const level = { emptyCategories: others(emptyCategories), categoryOrder: others(categoryOrder) };
  return { state: replaceList(state, withLevel(list, parentId, level)) };
}

/**
 * Removes a category section from a level. Its items, or only those in `itemIds`, move to "Ostatní"
 * or are deleted.
 */
export function dismissCategory(
  state: AppState,
  listId: string,
  key: string,
  parentId: ParentId,
  mode: "move" | "delete" | "none",
  now: number,
  itemIds?: readonly string[],
): StateChange | Refusal {
  const list = editableList(state, listId);
  if (typeof list === "string") return list;
  const categories = categoryMap(state.categories, state.mapSymbols);
  const ids = childItems(list.items, parentId)
    .filter((item) => shownCategoryOf(item, categories) === key)
    .map(({ id }) => id)
    .filter((id) => !itemIds || itemIds.includes(id));
  const emptied = (current: AppState) => {
    if (!ids.length) return { state: current };
    if (mode === "delete") return removeItemsNow(current, listId, ids, now);
    if (mode === "none" || key === otherCategory) return { state: current };
    const assignments = ids.map((itemId) => ({ itemId, category: otherCategory }));
    return updateItemCategories(current, listId, assignments, parentId);
  };
  return inSequence(state, [
    emptied,
    (current) => removeEmptyCategory(current, listId, key, parentId),
  ]);
}
