import { childItems } from "../../state/listModel/itemTree";
import type { ShoppingList } from "../../state/types";
import { useLists } from "../useLists";

const doneItems = (list: ShoppingList | null) =>
  childItems(list?.items).filter(({ checked }) => checked);

/** Clears the ticked items away, with what stands under them. The list's history brings them back. */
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
