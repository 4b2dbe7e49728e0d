import { useAtom } from "jotai";
import { type RefObject, useEffect, useEffectEvent, useRef, useState } from "react";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { markScrollFresh } from "../../shell/scrollMemory/scrollMemory";
import { revealItemAtom } from "../../state/interfaceAtoms";
import { liveItemById } from "../../state/listModel/itemTree";
import { remoteFlashMs } from "../../state/remoteFlash";
import type { ListItem, ShoppingList } from "../../state/types";
import { scrollToRow } from "../parts/scrollToRow";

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
    // The list is about to open anew over this page.
    if (page.current?.closest(".page-previous")) return;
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
