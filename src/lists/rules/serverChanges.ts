import { basketSource } from "../../state/listConstants";
import { isMainBasket, serverIdOf } from "../../state/listModel/listRecords";
import type { ListItem, ShoppingList } from "../../state/types";
import {
  type ItemPatch,
  itemPayload,
  type ListPatch,
  listPayload,
  newListPayload,
} from "../../sync/payloads/lists";
import { recordOp } from "../../sync/recordOps";
import { makeSyncOp, type SyncOp } from "../../sync/syncOp";

/** Prepends the main basket's create op: it gets its server copy with its first change. */
export function afterBasketCreate(list: ShoppingList, ops: SyncOp[]): SyncOp[] {
  if (!ops.length || !isMainBasket(list) || serverIdOf(list)) return ops;
  const payload = newListPayload({ ...list, source: basketSource });
  return [makeSyncOp({ type: "create", entity: "list", clientId: list.id, payload }), ...ops];
}

export function listUpdateOps(list: ShoppingList, patch: ListPatch): SyncOp[] {
  return afterBasketCreate(list, recordOp("update", "list", list, listPayload(patch)));
}

export function itemUpdateOps(item: ListItem, patch: ItemPatch): SyncOp[] {
  return recordOp("update", "item", item, itemPayload(patch));
}

/** Applies patches to items by id, with an update op for each. */
export function patchItems(
  list: ShoppingList,
  patches: ReadonlyMap<string, ItemPatch>,
): { items: ListItem[]; ops: SyncOp[] } {
  const ops: SyncOp[] = [];
  const items = list.items.map((item) => {
    const patch = patches.get(item.id);
    if (!patch) return item;
    ops.push(...itemUpdateOps(item, patch));
    return { ...item, ...patch };
  });
  return { items, ops: afterBasketCreate(list, ops) };
}
