import { useAtom } from "jotai";
import { type RefObject, useEffect, useEffectEvent, useState } from "react";
import { liveItemById } from "../../state/listModel/itemTree";
import type { ListItem, ShoppingList } from "../../state/types";
import { scrollToRow } from "../parts/scrollToRow";
import { revealItemAtom } from "../revealItem";

const flashMs = 1600;

/** Handles `revealItemAtom`: scrolls to the item and returns the id of the row to highlight. */
export function useRevealedItem(
  list: ShoppingList,
  page: RefObject<HTMLElement | null>,
  expand: (item: ListItem) => void,
): string | null {
  const [request, setRequest] = useAtom(revealItemAtom);
  const [revealed, setRevealed] = useState<{ id: string; at: number } | null>(null);

  const handle = useEffectEvent(({ itemId, at }: { itemId: string; at: number }) => {
    setRequest(null);
    const item = topItemOf(list, itemId);
    if (!item) return;
    expand(item);
    setRevealed({ id: item.id, at });
  });
  useEffect(() => {
    if (request && request.listId === list.id) handle(request);
  }, [request, list.id]);

  useEffect(() => {
    if (!revealed) return;
    const endScroll = scrollToRow(page, revealed.id);
    const timer = setTimeout(() => setRevealed(null), flashMs);
    return () => {
      endScroll();
      clearTimeout(timer);
    };
  }, [revealed, page]);

  return revealed?.id ?? null;
}

/** The item's top-level ancestor, or the item itself. */
function topItemOf(list: ShoppingList, itemId: string): ListItem | null {
  const item = liveItemById(list.items, itemId);
  return item?.parentId ? topItemOf(list, item.parentId) : item;
}
