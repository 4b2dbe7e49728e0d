import { useCategoryMap } from "../../catalogue/useCategories";
import { exportListCsv, printList } from "../../lists/export/cartExport";
import { ExportSheet } from "../../lists/export/ExportSheet";
import { useList } from "../../lists/useLists";

export default function ListExportPage({ id }: { id: string }) {
  const list = useList(id);
  const categories = useCategoryMap();
  return (
    <ExportSheet
      pinKey={`list-export-${id}`}
      subtitle={list ? `„${list.name}"` : "Seznam"}
      exporters={
        list && {
          csv: () => exportListCsv(list, categories),
          print: () => printList(list, categories),
        }
      }
    />
  );
}
