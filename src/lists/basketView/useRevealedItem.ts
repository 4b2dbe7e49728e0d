import { useAtom } from "jotai";
import { type RefObject, useEffect, useEffectEvent, useState } from "react";
import { revealItemAtom } from "../../state/interfaceAtoms";
import { categoryOf } from "../../state/listModel/categoryLevels";
import { liveItemById } from "../../state/listModel/itemTree";
import type { ListItem, ShoppingList } from "../../state/types";
import { scrollToRow } from "../parts/scrollToRow";

const flashMs = 1600;

/** Answers the wish to see one item of this list. Gives the id of the row to light up. */
export function useRevealedItem(
  list: ShoppingList,
  page: RefObject<HTMLElement | null>,
  uncover: (category: string) => void,
): string | null {
  const [request, setRequest] = useAtom(revealItemAtom);
  const [revealed, setRevealed] = useState<{ id: string; at: number } | null>(null);

  const answer = useEffectEvent(({ itemId, at }: { itemId: string; at: number }) => {
    setRequest(null);
    const item = topItemOf(list, itemId);
    if (!item) return;
    uncover(categoryOf(item));
    setRevealed({ id: item.id, at });
  });
  useEffect(() => {
    if (request && request.listId === list.id) answer(request);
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

/** The item on the list's top level under which the given one stands. */
function topItemOf(list: ShoppingList, itemId: string): ListItem | null {
  const item = liveItemById(list.items, itemId);
  return item?.parentId ? topItemOf(list, item.parentId) : item;
}
