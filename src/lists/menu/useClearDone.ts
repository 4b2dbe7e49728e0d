import { childItems } from "../../state/listModel/itemTree";
import type { ShoppingList } from "../../state/types";
import { useLists } from "../useLists";

const doneItems = (list: ShoppingList | null) =>
  childItems(list?.items).filter(({ checked }) => checked);

/** Removes the ticked top-level items with their sub-items. The list's history can restore them. */
export function useClearDone(list: ShoppingList) {
  const { listById, removeItems } = useLists();
  return {
    doneCount: doneItems(list).length,
    clearDone() {
      const ids = doneItems(listById(list.id)).map(({ id }) => id);
      return removeItems(list.id, ids);
    },
  };
}
