import { Page } from "framework7-react";
import { useCallback } from "react";
import { useDialogs } from "../../shell/useDialogs";
import { currentState } from "../../state/appState";
import { liveItemById } from "../../state/listModel/itemTree";
import { findList } from "../../state/listModel/listRecords";
import type { ShoppingList } from "../../state/types";
import { useSharedUsers } from "../../state/useSharedUsers";
import { useListItemsRefresh } from "../../sync/usePullToRefresh";
import { listOperations } from "../listOperations";
import { useList } from "../useLists";
import { BasketBody } from "./BasketBody";
import { BasketNotFound } from "./BasketNotFound";
import "./BasketListView.css";
import { BasketToolbar } from "./BasketToolbar";
import { QuickAddLine } from "./QuickAddLine";

interface BasketListViewProps {
  listId: string;
  pageName: string;
  fromTrash?: boolean;
  onShare: (list: ShoppingList) => void;
}

/** The desktop-v2 list page. */
export function BasketListView({
  listId,
  pageName,
  fromTrash = false,
  onShare,
}: BasketListViewProps) {
  const list = useList(listId);
  useListItemsRefresh(list);
  const users = useSharedUsers(list);
  const { openItem } = useDialogs();

  const open = useCallback((itemId: string) => openItem({ listId, itemId }), [openItem, listId]);
  const toggle = useCallback(
    (itemId: string) => {
      listOperations.toggleItem(listId, itemId);
      return Boolean(liveItemById(findList(currentState(), listId)?.items, itemId)?.checked);
    },
    [listId],
  );

  if (!list) {
    return (
      <Page name={pageName} className="ds ds-page" pageContent={false}>
        <BasketNotFound />
      </Page>
    );
  }
  const inTrash = Boolean(list.deletedAt) || fromTrash;
  return (
    <Page name={pageName} className="ds ds-page" pageContent={false}>
      <BasketToolbar list={list} inTrash={inTrash} onShare={() => onShare(list)} />
      <BasketBody
        list={list}
        inTrash={inTrash}
        authors={list.isShared ? users : undefined}
        before={!list.locked && !inTrash && <QuickAddLine listId={listId} />}
        onOpen={open}
        onToggle={toggle}
        onRemove={(itemId) => listOperations.removeItem(listId, itemId).ok}
      />
    </Page>
  );
}
