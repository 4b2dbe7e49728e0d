import { FileDown, FileText, Printer } from "lucide-react";
import { useState } from "react";
import { useCategoryMap } from "../../catalogue/useCategories";
import { exportListCsv, printList } from "../../lists/export/cartExport";
import { useList } from "../../lists/useLists";
import { MenuTile } from "../../shell/controls/MenuTile";
import { RoutedSheet } from "../../shell/sheets/RoutedSheet";
import { showToast } from "../../state/toast";

// The print dialog saves as PDF, too.
const exports = [
  { label: "Stáhnout CSV", Icon: FileDown, run: exportListCsv, done: "CSV staženo 📄" },
  {
    label: "Uložit PDF",
    Icon: FileText,
    run: printList,
    done: "Otevřen tisk — zvol Uložit jako PDF",
  },
  { label: "Vytisknout", Icon: Printer, run: printList, done: "Tiskový dialog otevřen 🖨" },
];

export default function ListExportPage({ id }: { id: string }) {
  const list = useList(id);
  const categories = useCategoryMap();
  const [running, setRunning] = useState(false);

  /** False when it failed or was cancelled. */
  const save = async ({ run, done }: (typeof exports)[number]) => {
    if (!list) return false;
    setRunning(true);
    try {
      if ((await run(list, categories)) === false) return false;
      showToast(done);
      return true;
    } catch {
      showToast("Export se nepodařil");
      return false;
    } finally {
      setRunning(false);
    }
  };

  return (
    <RoutedSheet pinKey={`list-export-${id}`}>
      {({ closeRoute }) => (
        <>
          <h2 className="sheet-title">Export a tisk</h2>
          <p className="sheet-sub">{list ? `„${list.name}"` : "Seznam"}</p>
          <div className="menu-grid">
            {exports.map((kind) => (
              <MenuTile
                key={kind.label}
                icon={<kind.Icon />}
                label={kind.label}
                disabled={running}
                onClick={async () => {
                  if (await save(kind)) closeRoute();
                }}
              />
            ))}
          </div>
        </>
      )}
    </RoutedSheet>
  );
}
