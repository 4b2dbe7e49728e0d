import { doubledSeeds } from "../../state/seededStores";
import type { AppState, ShoppingList } from "../../state/types";
import type { StateChange } from "../pendingChanges";
import { recordOp } from "../recordOps";
import { serverKey } from "./pendingOps";

/**
 * Each device on which a new account is opened may give it a main basket and the sample shops. The
 * first ones stay; a device's own basket goes when it takes over the first one, unless it was used.
 */
export function withoutDoubles(before: AppState, merged: AppState): StateChange {
  const stores = doubledSeeds(merged.stores);
  const formerBasket = serverKey(before.basket);
  const isUnused = (list: ShoppingList) =>
    !list.items.length && !list.isShared && !list.hasShareLink;
  const lists = merged.lists.filter(
    (list) => formerBasket && serverKey(list) === formerBasket && isUnused(list),
  );
  if (!stores.length && !lists.length) return { state: merged };
  return {
    state: {
      ...merged,
      stores: merged.stores.filter((store) => !stores.includes(store)),
      lists: merged.lists.filter((list) => !lists.includes(list)),
    },
    ops: [
      ...stores.flatMap((store) => recordOp("delete", "store", store)),
      ...lists.flatMap((list) => [
        ...recordOp("delete", "list", list),
        ...recordOp("delete", "listTrashPurge", list),
      ]),
    ],
  };
}
