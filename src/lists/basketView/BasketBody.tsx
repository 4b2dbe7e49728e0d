import { type ReactNode, useCallback, useRef, useState } from "react";
import { useFlipMove } from "../../shell/useFlipMove";
import type { ItemFilter } from "../../state/listModel/listTotals";
import type { SharedUser, ShoppingList } from "../../state/types";
import { toggled } from "../../utils/toggled";
import { BasketFacts } from "./BasketFacts";
import { BasketItems } from "./BasketItems";
import { useCelebration } from "./useCelebration";
import { useRevealedItem } from "./useRevealedItem";
import { useRowKeys } from "./useRowKeys";

interface BasketBodyProps {
  list: ShoppingList;
  inTrash: boolean;
  /** Those who may have added the items; absent when the user alone fills the list. */
  authors: readonly SharedUser[] | undefined;
  /** A guest sees the ways to other pages, which open after signing in. */
  forGuest?: boolean;
  /** Stands above the items and scrolls with them. */
  before: ReactNode;
  onOpen?: (itemId: string) => void;
  /** Says whether the item is done now. Absent for who may tick nothing. */
  onToggle: ((itemId: string) => boolean) | undefined;
  /** Says whether the item is gone. */
  onRemove?: (itemId: string) => boolean;
}

/** What is known of a list, and its items. */
export function BasketBody(props: BasketBodyProps) {
  const { list, inTrash, authors, forGuest = false, before, onOpen, onToggle, onRemove } = props;
  const [filter, setFilter] = useState<ItemFilter>("all");
  const [foldedKeys, setFoldedKeys] = useState<ReadonlySet<string>>(new Set());
  const body = useRef<HTMLDivElement>(null);
  const noteCheck = useCelebration(list);
  const animate = useFlipMove(body);

  const toggle = useCallback(
    (itemId: string) => {
      noteCheck();
      animate([itemId]);
      return onToggle?.(itemId) ?? false;
    },
    [noteCheck, animate, onToggle],
  );
  const onKeyDown = useRowKeys(body, { onTick: toggle, onRemove });

  const revealedId = useRevealedItem(list, body, (category) => {
    setFilter("all");
    setFoldedKeys((keys) => new Set([...keys].filter((key) => key !== category)));
  });
  const fold = (key: string) => setFoldedKeys((keys) => toggled(keys, key));

  return (
    <>
      <BasketFacts
        list={list}
        inTrash={inTrash}
        forGuest={forGuest}
        filter={filter}
        onFilter={setFilter}
      />
      {/* biome-ignore lint/a11y/noStaticElementInteractions: the keys move between its buttons */}
      <div className="ds-page__body" ref={body} onKeyDown={onKeyDown}>
        <div className="basket-sheet">
          {before}
          <BasketItems
            list={list}
            filter={filter}
            readOnly={Boolean(list.locked) || inTrash}
            authors={authors}
            forGuest={forGuest}
            foldedKeys={foldedKeys}
            onFold={fold}
            revealedId={revealedId}
            onOpen={onOpen}
            onToggle={onToggle && toggle}
          />
        </div>
      </div>
    </>
  );
}
