import { useAtom } from "jotai";
import { type RefObject, useEffect, useEffectEvent, useState } from "react";
import { forgetPageScroll } from "../../shell/scrollMemory/scrollMemory";
import { revealItemAtom } from "../../state/interfaceAtoms";
import type { ListItem, ShoppingList } from "../../state/types";
import { categoryOf } from "../categoryLevels";
import { liveItemById } from "../itemTree";

const flashMs = 1600;
const mostFrames = 40;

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

/** Waits until the row is drawn. Gives the function that ends the wait. */
function scrollToRow(page: RefObject<HTMLElement | null>, itemId: string): () => void {
  let framesLeft = mostFrames;
  let frame = requestAnimationFrame(function look() {
    const row = page.current?.querySelector(`[data-item-id="${CSS.escape(itemId)}"]`);
    if (row) {
      forgetPageScroll(row);
      row.scrollIntoView({ block: "center", behavior: "smooth" });
    } else if (--framesLeft > 0) frame = requestAnimationFrame(look);
  });
  return () => cancelAnimationFrame(frame);
}
