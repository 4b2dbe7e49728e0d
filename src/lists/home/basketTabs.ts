import { useState } from "react";
import { isListComplete } from "../../state/listModel/listTotals";
import type { ShoppingList } from "../../state/types";
import { useSettings } from "../../state/useSettings";
import { useLists } from "../useLists";

export type BasketTab = "active" | "done" | "all";

/** The selected tab and layout of the baskets page, and the lists to show. */
export function useBasketTabs() {
  const { lists } = useLists();
  const { prefs } = useSettings();
  const [tab, setTab] = useState<BasketTab>("active");
  const [inRows, setInRows] = useState(false);
  const done = lists.filter((list) => isListComplete(list, prefs));
  const onTab: Record<BasketTab, ShoppingList[]> = {
    active: lists.filter((list) => !done.includes(list)),
    done,
    all: lists,
  };
  const tabs = [
    { id: "active", label: "Aktivní", count: onTab.active.length },
    { id: "done", label: "Hotové", count: done.length },
    { id: "all", label: "Vše", count: lists.length },
  ] satisfies { id: BasketTab; label: string; count: number }[];
  return { tab, setTab, tabs, inRows, setInRows, shown: onTab[tab] };
}
