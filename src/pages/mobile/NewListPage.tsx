import { ListFormSheet } from "../../lists/listForm/ListFormSheet";

export default function NewListPage() {
  return <ListFormSheet />;
}
