import { nextCheckStage, sameStageName } from "../../state/checkStages";
import { categoryOf, otherCategory, withLevelItems } from "../../state/listModel/categoryLevels";
import { liveItemById, liveItems } from "../../state/listModel/itemTree";
import { allListsWithBasket, findList, replaceList } from "../../state/listModel/listRecords";
import { cascadeRowCheck } from "../../state/listModel/parentChecks";
import type { AppState } from "../../state/types";
import type { ItemPatch } from "../../sync/payloads/lists";
import type { StateChange } from "../../sync/pendingChanges";
import { editableList, inSequence, listOutsideTrash, type Refusal } from "./change";
import { patchItems } from "./serverChanges";

/** Ticking, re-parenting and removing have their own operations, which keep the tree consistent. */
export type ItemChange = Omit<ItemPatch, "id" | "parentId" | "checked" | "removedAt">;

export function updateItem(
  state: AppState,
  listId: string,
  itemId: string,
  change: ItemChange,
): StateChange | Refusal {
  const list = editableList(state, listId);
  if (typeof list === "string") return list;
  const item = liveItemById(list.items, itemId);
  if (!item) return "missing";

  const oldCategory = categoryOf(item);
  const category = change.category === undefined ? oldCategory : change.category || otherCategory;
  const moves = category !== oldCategory;
  const patch = moves ? { ...change, category } : change;
  const { items, ops } = patchItems(list, new Map([[itemId, patch]]));
  return {
    state: replaceList(
      state,
      moves ? withLevelItems(list, item.parentId, items, [oldCategory]) : { ...list, items },
    ),
    ops,
  };
}

/** Sets an item's category; null means "Ostatní". */
export function updateItemCategory(
  state: AppState,
  listId: string,
  itemId: string,
  category: string | null,
): StateChange | Refusal {
  const item = liveItemById(findList(state, listId)?.items, itemId);
  const same = item && categoryOf(item) === (category || otherCategory);
  return same ? { state } : updateItem(state, listId, itemId, { category });
}

/**
 * Moves an open item to its next stage, or ticks it after the last one; unticks a ticked one. The
 * tick cascades through the tree. Also allowed in a locked list.
 */
export function toggleItem(
  state: AppState,
  listId: string,
  itemId: string,
  { direct = false } = {},
): (StateChange & { checkChanged: boolean }) | Refusal {
  const list = listOutsideTrash(state, listId);
  if (typeof list === "string") return list;
  const item = liveItemById(list.items, itemId);
  if (!item) return "missing";

  const stage = direct ? null : nextCheckStage(item, state.prefs);
  const patches = new Map<string, ItemPatch>();
  if (stage) {
    patches.set(itemId, { stageName: stage.name, stageIcon: stage.icon || null });
  } else {
    for (const [id, checked] of cascadeRowCheck(list.items, item)) {
      patches.set(id, { checked, stageName: null, stageIcon: null });
    }
  }
  const { items, ops } = patchItems(list, patches);
  return {
    checkChanged: !stage,
    state: replaceList(state, { ...list, items }),
    ops,
  };
}

/** Updates the items in a stage to its new name and icon, or clears their stage when it is null. */
export function retagItemStages(
  state: AppState,
  oldName: string,
  stage: { name: string; icon?: string | null } | null,
): StateChange {
  const patch = { stageName: stage?.name ?? null, stageIcon: stage?.icon || null };
  const steps = allListsWithBasket(state).flatMap((list) => {
    const inStage = liveItems(list.items).filter(
      (item) => !item.checked && sameStageName(item.stageName, oldName),
    );
    if (!inStage.length) return [];
    return (current: AppState) => {
      const { items, ops } = patchItems(list, new Map(inStage.map(({ id }) => [id, patch])));
      return { state: replaceList(current, { ...list, items }), ops };
    };
  });
  return inSequence(state, steps);
}
