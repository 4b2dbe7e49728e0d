import { BasketListView } from "../../lists/basketView/BasketListView";
import { basketId } from "../../state/listConstants";

export default function BasketPage() {
  return <BasketListView listId={basketId} pageName="basket" />;
}
