import type { Atom } from "jotai";
import { useState, useSyncExternalStore } from "react";
import { appStateAtom, appStore } from "../state/appState";
import { liveItemById } from "../state/listModel/itemTree";
import { activeListAtom, basketListAtom, listsAtom } from "../state/listModel/listAtoms";
import { findList } from "../state/listModel/listRecords";
import type { ListItem, ShoppingList } from "../state/types";
import { onStateChange, useAppState } from "../state/useAppState";
import { listOperations } from "./listOperations";

/** The list as it is now, not as it was last drawn: the main basket, a list, or one in the trash. */
function listById(id: string | null | undefined): ShoppingList | null {
  return findList(appStore.get(appStateAtom), id);
}

/** Remembers what its component has read, so that only changes of that redraw it. */
function createReadings() {
  const drawn = new Map<Atom<unknown>, unknown>();
  let version = 0;

  function read<Value>(source: Atom<Value>): Value {
    const value = appStore.get(source);
    drawn.set(source, value);
    return value;
  }

  const lists = {
    ...listOperations,
    listById,
    /** The user's lists in their order, without the main basket and the trash. */
    get lists() {
      return read(listsAtom);
    },
    get basketList() {
      return read(basketListAtom);
    },
    /** The list to fill next. */
    get activeList() {
      return read(activeListAtom);
    },
  };

  return {
    lists,
    version() {
      const changed = [...drawn].some(([source, value]) => appStore.get(source) !== value);
      if (changed) {
        drawn.clear();
        version++;
      }
      return version;
    },
  };
}

/**
 * Everything that the app does with lists and items. The operations are always the same functions;
 * a component redraws only for those of `lists`, `basketList` and `activeList` that it takes out.
 */
export function useLists() {
  const [readings] = useState(createReadings);
  useSyncExternalStore(onStateChange, readings.version);
  return readings.lists;
}

/** One list, for a component that draws nothing of the others. */
export function useList(id: string | null | undefined): ShoppingList | null {
  return useAppState((state) => findList(state, id));
}

/** One live item, for a component that draws nothing of the others. */
export function useItem(listId: string, itemId: string): ListItem | null {
  return useAppState((state) => liveItemById(findList(state, listId)?.items, itemId));
}
