import { useAtomValue } from "jotai";
import { appStore } from "../state/appState";
import { liveItemById } from "../state/listModel/itemTree";
import { activeListAtom, basketListAtom, listsAtom } from "../state/listModel/listAtoms";
import { findList } from "../state/listModel/listRecords";
import type { ListItem, ShoppingList } from "../state/types";
import { useAppState } from "../state/useAppState";

const ofApp = { store: appStore };

/** The user's lists. `listOperations` changes them. */
export function useLists() {
  return {
    /** In their order, without the main basket and the trash. */
    lists: useAtomValue(listsAtom, ofApp),
    basketList: useAtomValue(basketListAtom, ofApp),
    activeList: useAtomValue(activeListAtom, ofApp),
  };
}

/** Subscribes to one list. */
export function useList(id: string | null | undefined): ShoppingList | null {
  return useAppState((state) => findList(state, id));
}

/** Subscribes to one live item. */
export function useItem(listId: string, itemId: string): ListItem | null {
  return useAppState((state) => liveItemById(findList(state, listId)?.items, itemId));
}
