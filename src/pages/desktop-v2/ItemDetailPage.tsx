import { Page } from "framework7-react";
import { ChevronRight, ShoppingBag } from "lucide-react";
import { ItemProperties } from "../../lists/detail/ItemProperties";
import { ItemTexts } from "../../lists/detail/ItemTexts";
import { SiblingSteps } from "../../lists/detail/SiblingSteps";
import { SubItemsPanel } from "../../lists/detail/SubItemsPanel";
import { isFound, useItemDetail } from "../../lists/detail/useItemDetail";
import { ListIcon } from "../../lists/parts/ListIcon";
import { PageToolbar } from "../../shell/ds/PageToolbar";
import { PulseIcon } from "../../shell/ds/PulseIcon";
import { useNavigation } from "../../shell/navigation/useNavigation";
import "./ItemDetailPage.css";

export default function ItemDetailPage({ id: listId, itemId }: { id: string; itemId: string }) {
  const detail = useItemDetail(listId, itemId);
  const { list, parent, isBasket } = detail;
  const { jump, navigate } = useNavigation();

  const openList = () => (isBasket ? jump("basket") : jump("detail", { id: listId }));
  const openInPlace = (itemId: string) =>
    navigate("itemDetailPage", { listId, itemId }, { reloadCurrent: true });

  return (
    <Page name="item-detail" className="ds ds-page" pageContent={false}>
      <PageToolbar right={<SiblingSteps {...detail} onOpen={openInPlace} />}>
        {list ? (
          <button type="button" className="item-crumb" onClick={openList}>
            <span className="ds-emoji">
              <ListIcon list={list} />
            </span>
            <span className="ds-ellipsis">{list.name || "Košík"}</span>
          </button>
        ) : (
          <span className="ds-page-toolbar__title">Položka</span>
        )}
        {parent && (
          <>
            <ChevronRight className="ds-icon ds-muted" />
            <button type="button" className="item-crumb" onClick={() => openInPlace(parent.id)}>
              <span className="ds-ellipsis">{parent.name}</span>
            </button>
          </>
        )}
      </PageToolbar>
      {isFound(detail) ? (
        <div className="item-page">
          <div className="item-page__main">
            <ItemTexts key={itemId} {...detail} />
            {detail.showSubs && (
              <SubItemsPanel
                listId={listId}
                itemId={itemId}
                subs={detail.subs}
                locked={detail.locked}
                onOpen={(subId) => navigate("itemDetailPage", { listId, itemId: subId })}
              />
            )}
          </div>
          <ItemProperties detail={detail} onOpenList={openList} />
        </div>
      ) : (
        <div className="ds-empty">
          <PulseIcon icon={<ShoppingBag />} />
          Položka nenalezena.
        </div>
      )}
    </Page>
  );
}
