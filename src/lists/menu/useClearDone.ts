import { currentState } from "../../state/appState";
import { childItems } from "../../state/listModel/itemTree";
import { findList } from "../../state/listModel/listRecords";
import type { ShoppingList } from "../../state/types";
import { listOperations } from "../listOperations";

const doneItems = (list: ShoppingList | null) =>
  childItems(list?.items).filter(({ checked }) => checked);

/** Removes the ticked top-level items with their sub-items. The list's history can restore them. */
export function useClearDone(list: ShoppingList) {
  return {
    doneCount: doneItems(list).length,
    clearDone() {
      const ids = doneItems(findList(currentState(), list.id)).map(({ id }) => id);
      return listOperations.removeItems(list.id, ids);
    },
  };
}
