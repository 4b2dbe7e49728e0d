import { useAtom } from "jotai";
import { type RefObject, useEffect, useEffectEvent, useRef, useState } from "react";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { forgetPageScroll, markScrollFresh } from "../../shell/scrollMemory/scrollMemory";
import { revealItemAtom } from "../../state/interfaceAtoms";
import { remoteFlashMs } from "../../state/remoteFlash";
import type { ListItem, ShoppingList } from "../../state/types";
import { liveItemById } from "../itemTree";

interface RevealOptions {
  list: ShoppingList;
  parentId: string | null;
  /** Whether sub-items are drawn under their rows. */
  inline: boolean;
  page: RefObject<HTMLElement | null>;
  /** Opens what hides the item on this board. */
  uncover: (item: ListItem) => void;
}

export interface Revealed {
  itemId: string;
  at: number;
}

/** Answers the wish to see one item of this list. Gives the row to light up. */
export function useReveal({ list, parentId, inline, page, uncover }: RevealOptions) {
  const [request, setRequest] = useAtom(revealItemAtom);
  const [revealed, setRevealed] = useState<Revealed | null>(null);
  const { navigate } = useNavigation();
  const passedOnAt = useRef(0);
  const stopScroll = useRef(() => {});

  const answer = useEffectEvent(({ itemId, at }: Revealed) => {
    const item = liveItemById(list.items, itemId);
    const isHere = item && (inline || (item.parentId ?? null) === parentId);
    if (item?.parentId && !isHere) {
      // The board of the page that opens answers instead.
      if (passedOnAt.current === at) return;
      passedOnAt.current = at;
      markScrollFresh("subitems");
      navigate("subitems", { listId: list.id, itemId: item.parentId });
      return;
    }
    setRequest(null);
    if (!isHere) return;
    setRevealed({ itemId, at });
    uncover(item);
    stopScroll.current();
    stopScroll.current = scrollToRow(page, itemId);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: the item may arrive after the wish
  useEffect(() => {
    if (request?.listId === list.id) answer(request);
  }, [request, list.id, list.items, parentId, inline]);

  useEffect(() => {
    if (!revealed) return;
    const timer = setTimeout(() => setRevealed(null), remoteFlashMs + 50);
    return () => clearTimeout(timer);
  }, [revealed]);
  useEffect(() => () => stopScroll.current(), []);

  return revealed;
}

/** Waits until the row is drawn. Gives the function that ends the wait. */
function scrollToRow(page: RefObject<HTMLElement | null>, itemId: string): () => void {
  const selector = `[data-item-id="${CSS.escape(itemId)}"]`;
  let framesLeft = 42;
  let framesToSettle = 1;
  let frame = requestAnimationFrame(function look() {
    framesLeft--;
    const content = page.current;
    const row = content?.querySelector(selector)?.closest("li");
    if (content && row) {
      if (leapTowards(row, content)) framesToSettle = 3;
      else if (--framesToSettle < 0) {
        forgetPageScroll(row);
        row.scrollIntoView({ block: "center", behavior: "smooth" });
        return;
      }
    }
    if (framesLeft > 0) frame = requestAnimationFrame(look);
  });
  return () => cancelAnimationFrame(frame);
}

/**
 * Skips all but the last screen of a long way: rows there are drawn while one passes them, and the
 * place of what lies behind changes with their heights.
 */
function leapTowards(row: Element, content: HTMLElement): boolean {
  const way = row.getBoundingClientRect().top - content.getBoundingClientRect().top;
  const screen = content.clientHeight;
  if (Math.abs(way) <= 2 * screen) return false;
  content.scrollTop += way - Math.sign(way) * screen;
  return true;
}
