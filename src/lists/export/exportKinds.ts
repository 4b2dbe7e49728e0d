import { FileDown, FileText, Printer } from "lucide-react";
import { showToast } from "../../state/toast";

/** The export functions of one list or recipe. Each resolves to false when the user cancels. */
export type Exporters = Record<"csv" | "print", () => Promise<unknown>>;

// The print dialog saves as PDF, too.
export const exportKinds = [
  { label: "Stáhnout CSV", Icon: FileDown, by: "csv", done: "CSV staženo 📄" },
  { label: "Uložit PDF", Icon: FileText, by: "print", done: "Otevřen tisk — zvol Uložit jako PDF" },
  { label: "Vytisknout", Icon: Printer, by: "print", done: "Tiskový dialog otevřen 🖨" },
] as const;

export type ExportKind = (typeof exportKinds)[number];

/** Reports the outcome in a toast. False when it failed or was cancelled. */
export async function runExport({ by, done }: ExportKind, exporters: Exporters): Promise<boolean> {
  try {
    if ((await exporters[by]()) === false) return false;
    showToast(done);
    return true;
  } catch {
    showToast("Export se nepodařil");
    return false;
  }
}
