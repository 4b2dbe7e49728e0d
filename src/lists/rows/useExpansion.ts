import { useCallback, useState } from "react";
import { childItems, itemById } from "../../state/listModel/itemTree";
import type { ListItem, ShoppingList } from "../../state/types";

/** Which items show their sub-items under them: those that have any, unless the user says otherwise. */
export function useExpansion(list: ShoppingList) {
  const [chosen, setChosen] = useState<Readonly<Record<string, boolean>>>({});

  const isExpanded = (item: ListItem) =>
    chosen[item.id] ?? childItems(list.items, item.id).length > 0;

  const setExpanded = useCallback(
    (id: string, expanded: boolean) => setChosen((last) => ({ ...last, [id]: expanded })),
    [],
  );

  /** Shows an item that stands under others. Gives the one on top of them all. */
  const showInTree = (item: ListItem): ListItem => {
    const parent = itemById(list.items, item.parentId);
    if (!parent) return item;
    setExpanded(parent.id, true);
    return showInTree(parent);
  };
  return { isExpanded, setExpanded, showInTree };
}
