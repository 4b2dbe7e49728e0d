import type { Router } from "framework7/types";
import { BasketListView } from "../../lists/basketView/BasketListView";
import { useListShare } from "../../sharing/useListShare";

interface DetailPageProps {
  id: string;
  f7route: Router.Route;
}

export default function DetailPage({ id, f7route }: DetailPageProps) {
  const { shareList } = useListShare();
  return (
    <BasketListView
      listId={id}
      pageName="detail"
      fromTrash={f7route.query.from === "trash"}
      onShare={shareList}
    />
  );
}
