import { BasketListView } from "../../lists/basketView/BasketListView";
import { useListShare } from "../../sharing/useListShare";
import { basketId } from "../../state/listConstants";

export default function BasketPage() {
  const { shareList } = useListShare();
  return <BasketListView listId={basketId} pageName="basket" onShare={shareList} />;
}
