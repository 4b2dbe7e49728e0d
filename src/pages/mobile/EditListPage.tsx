import { ListFormSheet } from "../../lists/listForm/ListFormSheet";

export default function EditListPage({ id }: { id: string }) {
  return <ListFormSheet key={id} id={id} />;
}
