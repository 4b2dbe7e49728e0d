import { Page } from "framework7-react";
import { ShoppingBag } from "lucide-react";
import { useCallback, useRef, useState } from "react";
import { PageToolbar } from "../../shell/ds/PageToolbar";
import { PulseIcon } from "../../shell/ds/PulseIcon";
import { useDialogs } from "../../shell/useDialogs";
import { useFlipMove } from "../../shell/useFlipMove";
import { liveItemById } from "../itemTree";
import { isMainBasket } from "../listRecords";
import type { ItemFilter } from "../listTotals";
import { useList, useLists } from "../useLists";
import { BasketFacts } from "./BasketFacts";
import { BasketItems } from "./BasketItems";
import "./BasketListView.css";
import { BasketCrumb, BasketToolbar } from "./BasketToolbar";
import { QuickAddLine } from "./QuickAddLine";
import { useCelebration } from "./useCelebration";
import { useRevealedItem } from "./useRevealedItem";
import { useRowKeys } from "./useRowKeys";

interface BasketListViewProps {
  listId: string;
  pageName: string;
  fromTrash?: boolean;
}

/** One list in the newer desktop design. */
export function BasketListView({ listId, pageName, fromTrash = false }: BasketListViewProps) {
  const list = useList(listId);
  const [filter, setFilter] = useState<ItemFilter>("all");
  const [foldedKeys, setFoldedKeys] = useState<ReadonlySet<string>>(new Set());
  const { toggleItem, removeItem, listById } = useLists();
  const { openItem } = useDialogs();
  const noteCheck = useCelebration(list);
  const page = useRef<HTMLDivElement>(null);
  const animate = useFlipMove(page);

  const open = useCallback((itemId: string) => openItem?.({ listId, itemId }), [openItem, listId]);
  const toggle = useCallback(
    (itemId: string) => {
      noteCheck();
      animate([itemId]);
      toggleItem(listId, itemId);
    },
    [noteCheck, animate, toggleItem, listId],
  );
  const onKeyDown = useRowKeys(page, {
    onTick(itemId) {
      toggle(itemId);
      return Boolean(liveItemById(listById(listId)?.items, itemId)?.checked);
    },
    onRemove: (itemId) => removeItem(listId, itemId).ok,
  });

  const revealed = useRevealedItem(list, page, (category) => {
    setFilter("all");
    setFoldedKeys((keys) => new Set([...keys].filter((key) => key !== category)));
  });
  const fold = (key: string) =>
    setFoldedKeys((keys) => {
      const next = new Set(keys);
      if (!next.delete(key)) next.add(key);
      return next;
    });

  if (!list) {
    return (
      <Page name={pageName} className="ds ds-page" pageContent={false}>
        <PageToolbar>
          <BasketCrumb inTrash={false} />
        </PageToolbar>
        <div className="ds-empty">
          <PulseIcon icon={<ShoppingBag />} />
          Košík nenalezen.
        </div>
      </Page>
    );
  }
  const inTrash = Boolean(list.deletedAt) || fromTrash;
  const readOnly = Boolean(list.locked) || inTrash;
  return (
    <Page name={pageName} className="ds ds-page basket-view" pageContent={false}>
      <BasketToolbar list={list} inTrash={inTrash} isBasket={isMainBasket(list)} />
      <BasketFacts list={list} inTrash={inTrash} filter={filter} onFilter={setFilter} />
      {/* biome-ignore lint/a11y/noStaticElementInteractions: the keys move between its buttons */}
      <div className="ds-page__body" ref={page} onKeyDown={onKeyDown}>
        <div className="basket-sheet">
          {!readOnly && <QuickAddLine listId={listId} />}
          <BasketItems
            list={list}
            filter={filter}
            readOnly={readOnly}
            foldedKeys={foldedKeys}
            onFold={fold}
            revealedId={revealed}
            onOpen={open}
            onToggle={toggle}
          />
        </div>
      </div>
    </Page>
  );
}
