import type { Router } from "framework7/types";
import { Page } from "framework7-react";
import { useEffect } from "react";
import { ItemsBoard } from "../../lists/board/ItemsBoard";
import { useList } from "../../lists/useLists";
import { EmptyState } from "../../shell/controls/EmptyState";
import { InfoIcon } from "../../shell/icons";
import { SubHeader } from "../../shell/navigation/SubHeader";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { useCurrentRoute } from "../../shell/useCurrentRoute";
import { childItems, liveItemById } from "../../state/listModel/itemTree";
import { percentDone, sumItemPrices } from "../../state/listModel/listTotals";
import { useSettings } from "../../state/useSettings";
import { formatCzk } from "../../utils/czechFormats";

interface SubItemsPageProps {
  id: string;
  itemId: string;
  f7route: Router.Route;
}

export default function SubItemsPage({ id, itemId, f7route }: SubItemsPageProps) {
  const { canGoBack, jumpBack, navigate, up } = useNavigation();
  const { prefs } = useSettings();
  const list = useList(id);
  const parent = liveItemById(list?.items, itemId);

  // Framework7 keeps this page mounted while another one covers it.
  const isShown = useCurrentRoute()?.path === f7route.path;
  const isOff = isShown && !prefs.subItems;
  useEffect(() => {
    if (isOff) jumpBack("detail", { id });
  }, [isOff, id, jumpBack]);

  const goBack = () => {
    if (canGoBack()) up();
    else if (parent?.parentId) jumpBack("subitems", { listId: id, itemId: parent.parentId });
    else jumpBack("detail", { id });
  };

  if (!list || !parent) {
    return (
      <Page name="subitems">
        <SubHeader title="Podpoložky" onBack={goBack} />
        <EmptyState emoji="🧩" title="Položka nenalezena" />
      </Page>
    );
  }

  const subItems = childItems(list.items, itemId);
  const facts = [
    "Podpoložky",
    `${subItems.length} položek`,
    formatCzk(sumItemPrices(subItems)),
    `${percentDone(subItems)}% hotovo`,
  ];
  const openDetail = () => navigate("itemDetail", { listId: id, itemId });
  return (
    <Page name="subitems" className="desk-list ends-above-dock" pageContent={false}>
      <SubHeader
        title={parent.name}
        subtitle={facts.filter(Boolean).join(" · ")}
        onBack={goBack}
        action={openDetail}
        actionLabel={`Detail položky ${parent.name}`}
        actionIcon={<InfoIcon />}
      />
      <ItemsBoard list={list} parentItem={parent} />
    </Page>
  );
}
