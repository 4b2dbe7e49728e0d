/** The merge for single records that a reply brings, such as those of an accepted share link. */

import { isBasketSourceList, replaceList } from "../../state/listModel/listRecords";
import type { AppState, MapPlace, Recipe, ShoppingList } from "../../state/types";
import type { SyncOp } from "../syncOp";
import {
  type MergeContext,
  type MergeOne,
  mergeBasket,
  mergeList,
  mergeMapPlace,
  mergeRecipe,
} from "./mergeRecords";
import { mergeContext } from "./mergeServerState";
import { byServerKey, type SyncedRecord, serverKey } from "./pendingOps";

type Queue = readonly SyncOp[];

/** Merges each record into its local partner, or appends it. */
function takeOver<Row extends SyncedRecord>(
  local: readonly Row[],
  received: readonly Row[],
  context: MergeContext,
  mergeOne: MergeOne<Row>,
): Row[] {
  const partners = byServerKey(local);
  const rows = new Map(local.map((row) => [row.id, row]));
  for (const row of received) {
    const merged = mergeOne(partners.get(serverKey(row)), row, context);
    rows.set(merged.id, merged);
  }
  return [...rows.values()];
}

/** The user's own main list goes into the main basket. `findListByServerId` finds the result. */
export function takeOverList(state: AppState, list: ShoppingList, queue: Queue): AppState {
  const context = mergeContext(state, queue);
  const basketKey = serverKey(state.basket) ?? serverKey(list);
  if (isBasketSourceList(list) && basketKey === serverKey(list)) {
    return replaceList(state, mergeBasket(state.basket, list, context));
  }
  return { ...state, lists: takeOver(state.lists, [list], context, mergeList) };
}

export function takeOverRecipe(state: AppState, recipe: Recipe, queue: Queue): AppState {
  const context = mergeContext(state, queue);
  return { ...state, recipes: takeOver(state.recipes, [recipe], context, mergeRecipe) };
}

export function takeOverMapPlaces(
  state: AppState,
  places: readonly MapPlace[],
  queue: Queue,
): AppState {
  const context = mergeContext(state, queue);
  return { ...state, mapPlaces: takeOver(state.mapPlaces, places, context, mergeMapPlace) };
}
