import type { Router } from "framework7/types";
import { BasketListView } from "../../lists/basketView/BasketListView";

interface DetailPageProps {
  id: string;
  f7route: Router.Route;
}

export default function DetailPage({ id, f7route }: DetailPageProps) {
  return (
    <BasketListView listId={id} pageName="detail" fromTrash={f7route.query.from === "trash"} />
  );
}
