import { useAtom } from "jotai";
import { type RefObject, useEffect, useEffectEvent, useRef, useState } from "react";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { markScrollFresh } from "../../shell/scrollMemory/scrollMemory";
import { liveItemById } from "../../state/listModel/itemTree";
import { remoteFlashMs } from "../../state/remoteFlash";
import type { ListItem, ShoppingList } from "../../state/types";
import { scrollToRow } from "../parts/scrollToRow";
import { revealItemAtom } from "../revealItem";

interface RevealOptions {
  list: ShoppingList;
  parentId: string | null;
  /** Whether sub-items are shown inline. */
  inline: boolean;
  page: RefObject<HTMLElement | null>;
  /** Expands whatever hides the item: its category and its ancestors. */
  expand: (item: ListItem) => void;
}

export interface Revealed {
  itemId: string;
  at: number;
}

/** Handles `revealItemAtom`: scrolls to the item and returns the row to highlight. */
export function useReveal({ list, parentId, inline, page, expand }: RevealOptions) {
  const [request, setRequest] = useAtom(revealItemAtom);
  const [revealed, setRevealed] = useState<Revealed | null>(null);
  const { navigate } = useNavigation();
  const forwardedAt = useRef(0);
  const stopScroll = useRef(() => {});

  const handle = useEffectEvent(({ itemId, at }: Revealed) => {
    // A new page of this list is opening over this one and will handle the request.
    if (page.current?.closest(".page-previous")) return;
    const item = liveItemById(list.items, itemId);
    const isHere = item && (inline || (item.parentId ?? null) === parentId);
    if (item?.parentId && !isHere) {
      // The request stays set for the board of the sub-items page.
      if (forwardedAt.current === at) return;
      forwardedAt.current = at;
      markScrollFresh("subitems");
      navigate("subitems", { listId: list.id, itemId: item.parentId });
      return;
    }
    setRequest(null);
    if (!isHere) return;
    setRevealed({ itemId, at });
    expand(item);
    stopScroll.current();
    stopScroll.current = scrollToRow(page, itemId);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: the item may arrive after the request
  useEffect(() => {
    if (request?.listId === list.id) handle(request);
  }, [request, list.id, list.items, parentId, inline]);

  useEffect(() => {
    if (!revealed) return;
    const timer = setTimeout(() => setRevealed(null), remoteFlashMs + 50);
    return () => clearTimeout(timer);
  }, [revealed]);
  useEffect(() => () => stopScroll.current(), []);

  return revealed;
}
