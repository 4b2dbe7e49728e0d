import { Page } from "framework7-react";
import { ShoppingBag } from "lucide-react";
import { useCallback } from "react";
import { PageToolbar } from "../../shell/ds/PageToolbar";
import { PulseIcon } from "../../shell/ds/PulseIcon";
import { useDialogs } from "../../shell/useDialogs";
import { liveItemById } from "../../state/listModel/itemTree";
import type { ShoppingList } from "../../state/types";
import { useSharedUsers } from "../../state/useSharedUsers";
import { useListItemsRefresh } from "../../sync/usePullToRefresh";
import { useList, useLists } from "../useLists";
import { BasketBody } from "./BasketBody";
import "./BasketListView.css";
import { BasketCrumb, BasketToolbar } from "./BasketToolbar";
import { QuickAddLine } from "./QuickAddLine";

interface BasketListViewProps {
  listId: string;
  pageName: string;
  fromTrash?: boolean;
  onShare: (list: ShoppingList) => void;
}

/** One list in the newer desktop design. */
export function BasketListView({
  listId,
  pageName,
  fromTrash = false,
  onShare,
}: BasketListViewProps) {
  const list = useList(listId);
  useListItemsRefresh(list);
  const users = useSharedUsers(list);
  const { toggleItem, removeItem, listById } = useLists();
  const { openItem } = useDialogs();

  const open = useCallback((itemId: string) => openItem({ listId, itemId }), [openItem, listId]);
  const toggle = useCallback(
    (itemId: string) => {
      toggleItem(listId, itemId);
      return Boolean(liveItemById(listById(listId)?.items, itemId)?.checked);
    },
    [toggleItem, listById, listId],
  );

  if (!list) {
    return (
      <Page name={pageName} className="ds ds-page" pageContent={false}>
        <PageToolbar>
          <BasketCrumb />
        </PageToolbar>
        <div className="ds-empty">
          <PulseIcon icon={<ShoppingBag />} />
          Košík nenalezen.
        </div>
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
        onRemove={(itemId) => removeItem(listId, itemId).ok}
      />
    </Page>
  );
}
