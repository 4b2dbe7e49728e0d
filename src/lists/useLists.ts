import type { Atom } from "jotai";
import { useState, useSyncExternalStore } from "react";
import { appStore } from "../state/appState";
import { liveItemById } from "../state/listModel/itemTree";
import { activeListAtom, basketListAtom, listsAtom } from "../state/listModel/listAtoms";
import { findList } from "../state/listModel/listRecords";
import type { ListItem, ShoppingList } from "../state/types";
import { onStateChange, useAppState } from "../state/useAppState";

/** Tracks which values a component has read, so that only those re-render it. */
function createReadTracker() {
  const seen = new Map<Atom<unknown>, unknown>();
  let version = 0;

  function read<Value>(source: Atom<Value>): Value {
    const value = appStore.get(source);
    seen.set(source, value);
    return value;
  }

  const lists = {
    /** The user's lists in their order, without the main basket and the trash. */
    get lists() {
      return read(listsAtom);
    },
    get basketList() {
      return read(basketListAtom);
    },
    get activeList() {
      return read(activeListAtom);
    },
  };

  return {
    lists,
    version() {
      const changed = [...seen].some(([source, value]) => appStore.get(source) !== value);
      if (changed) {
        seen.clear();
        version++;
      }
      return version;
    },
  };
}

/**
 * The user's lists. A component re-renders only for those of `lists`, `basketList` and `activeList`
 * that it reads. `listOperations` changes them.
 */
export function useLists() {
  const [tracker] = useState(createReadTracker);
  useSyncExternalStore(onStateChange, tracker.version);
  return tracker.lists;
}

/** Subscribes to one list. */
export function useList(id: string | null | undefined): ShoppingList | null {
  return useAppState((state) => findList(state, id));
}

/** Subscribes to one live item. */
export function useItem(listId: string, itemId: string): ListItem | null {
  return useAppState((state) => liveItemById(findList(state, listId)?.items, itemId));
}
