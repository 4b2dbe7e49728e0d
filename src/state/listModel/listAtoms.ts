import { atom } from "jotai";
import { selectAtom } from "jotai/utils";
import { appStateAtom } from "../appState";
import { sortLists } from "../listOrder";
import { prefsAtom } from "../prefs";
import type { Prefs, ShoppingList } from "../types";
import { isListComplete } from "./listTotals";

const storedListsAtom = selectAtom(appStateAtom, (state) => state.lists);
const activeListIdAtom = selectAtom(appStateAtom, (state) => state.activeListId);

/** The user's lists in their order, without the main basket and the trash. */
export const listsAtom = atom((get) => sortLists(get(storedListsAtom)));

export const basketListAtom = selectAtom(appStateAtom, (state) => state.basket);

export const activeListAtom = atom((get) =>
  activeListOf(get(listsAtom), get(activeListIdAtom), get(prefsAtom)),
);

/** The list that new items go to. If it is complete, the first incomplete one takes over. */
export function activeListOf(
  lists: readonly ShoppingList[],
  activeListId: string | null,
  prefs: Prefs,
): ShoppingList | null {
  const active = lists.find((list) => list.id === activeListId) ?? lists[0] ?? null;
  if (!active || prefs.doneCarts === "keep" || !isListComplete(active, prefs)) return active;
  return lists.find((list) => !isListComplete(list, prefs)) ?? active;
}
