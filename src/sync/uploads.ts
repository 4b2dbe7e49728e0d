/** The operations that bring whole records to the server, and finding those it was never told of. */

import { isUnchangedDemoList } from "../state/demoLists";
import { basketSource } from "../state/listConstants";
import { isMainBasket, serverIdOf } from "../state/listModel/listRecords";
import type { AppState, Recipe, ShoppingList } from "../state/types";
import { type CollectionRecords, collections, type NestedRecords } from "./entityRegistry";
import type { SyncedRecord } from "./merge/pendingOps";
import { folderOp, recordOp, rowCreateOps } from "./recordOps";
import { makeSyncOp, type SyncOp } from "./syncOp";

type IsUntold = (record: SyncedRecord) => boolean;

function createOp<Name extends keyof CollectionRecords>(
  entity: Name,
  record: CollectionRecords[Name],
): SyncOp {
  const payload = collections[entity].toCreate(record);
  return makeSyncOp({ type: "create", entity, clientId: record.id, payload });
}

/** The creates of untold rows, parents first. A row without a text is left out with its sub-rows. */
function rowCreates<Name extends keyof NestedRecords>(
  entity: Name,
  owner: SyncedRecord,
  rows: readonly NestedRecords[Name][],
  isUntold: IsUntold,
): SyncOp[] {
  if (!rows.some(isUntold)) return [];
  const children = new Map<string | null, NestedRecords[Name][]>();
  for (const row of rows) {
    const siblings = children.get(row.parentId ?? null);
    if (siblings) siblings.push(row);
    else children.set(row.parentId ?? null, [row]);
  }
  const below = (parent: SyncedRecord | null): SyncOp[] =>
    (children.get(parent?.id ?? null) ?? []).flatMap((row) => {
      if (!isUntold(row)) return below(row);
      return textOf(row) ? [...rowCreateOps(entity, owner, row, parent), ...below(row)] : [];
    });
  return below(null);
}

const textOf = (row: { name: string } | { text: string }) => ("name" in row ? row.name : row.text);

/** A create carries no lock, favourite, order or folder: updates follow it. */
function listOps(list: ShoppingList, state: AppState, isUntold: IsUntold): SyncOp[] {
  const items = rowCreates("item", list, list.items, isUntold);
  const { locked, fav, order, folderId } = list;
  const folder = state.folders.find(({ id }) => id === folderId);
  const isNew = isUntold(list);
  const filed =
    folder && (isNew || isUntold(folder)) && folderOp("listFolder", list, folder.id, [folder]);
  if (!isNew) return filed ? [filed, ...items] : items;
  return [
    createOp("list", isMainBasket(list) ? { ...list, source: basketSource } : list),
    ...(filed ? [filed] : []),
    ...items,
    ...(fav ? recordOp("update", "listFavorite", list, { isFavorite: true }) : []),
    ...(order == null ? [] : recordOp("update", "listOrder", list, { sortOrder: order })),
    ...(locked ? recordOp("update", "list", list, { isLocked: true }) : []),
  ];
}

function recipeOps(recipe: Recipe, state: AppState, isUntold: IsUntold): SyncOp[] {
  const rows = [
    ...rowCreates("recipeIngredient", recipe, recipe.ingredients, isUntold),
    ...rowCreates("recipeStep", recipe, recipe.steps, isUntold),
  ];
  const folder = state.folders.find(({ id }) => id === recipe.folderId);
  const isNew = isUntold(recipe);
  const filed =
    folder && !state.prefs.localListsOnly && (isNew || isUntold(folder))
      ? [folderOp("recipeFolder", recipe, folder.id, [folder])]
      : [];
  if (!isNew) return [...filed, ...rows];
  const lock = recipe.locked ? recordOp("update", "recipe", recipe, { isLocked: true }) : [];
  return [createOp("recipe", recipe), ...rows, ...filed, ...lock];
}

/**
 * The creates for records that have neither a server id nor a queued create, by kind. A list or
 * recipe that the server knows gives those of its rows.
 */
export function missingCreates(state: AppState, queue: readonly SyncOp[]) {
  const creating = new Set(queue.filter((op) => op.type === "create").map((op) => op.clientId));
  const isUntold: IsUntold = (record) => !serverIdOf(record) && !creating.has(record.id);
  const named = <Name extends "folder" | "store" | "mapPlace">(
    entity: Name,
    records: readonly CollectionRecords[Name][],
  ) => records.filter((row) => row.name && isUntold(row)).map((row) => createOp(entity, row));

  return {
    folders: () => named("folder", state.folders),
    stores: () => named("store", state.stores),
    mapPlaces: () => named("mapPlace", state.mapPlaces),
    lists: (lists: readonly ShoppingList[]) =>
      lists
        .filter((list) => !isUntold(list) || (list.name && !isUnchangedDemoList(list)))
        .flatMap((list) => listOps(list, state, isUntold)),
    recipes: (recipes: readonly Recipe[]) =>
      recipes.flatMap((recipe) => recipeOps(recipe, state, isUntold)),
  };
}
