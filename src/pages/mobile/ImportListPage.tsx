import type { Router } from "framework7/types";
import { showToast } from "../../state/toast";
import { ScanSheet } from "../../voice/scan/ScanSheet";
import { scanOutcomeText, useDocumentScan } from "../../voice/scan/useDocumentScan";

const hints = { camera: "Účtenka, lístek, recept, tabule", file: "Obrázek nebo PDF ze souborů" };

export default function ImportListPage({ f7route }: { f7route: Router.Route }) {
  const { recipeId } = f7route.query;
  const { busy, status, scanFrom } = useDocumentScan();
  return (
    <ScanSheet
      pinKey="import-list"
      title={recipeId ? "Rozpoznat recept" : "Nahrát dokument"}
      intro={
        recipeId
          ? "Recept z fotky, PDF nebo souboru — ingredience a postup se doplní do otevřeného receptu."
          : "Účtenka, nákupní seznam nebo recept — z fotky i PDF. AI pozná typ a založí nový košík nebo recept."
      }
      hints={hints}
      busy={busy}
      status={status}
      onPick={async (source, closeRoute) => {
        const outcome = await scanFrom(source, { recipeId });
        if (!outcome) return;
        // Opening a new list or recipe closes the sheet by itself.
        if (outcome.kind === "appended") closeRoute();
        showToast(scanOutcomeText(outcome));
      }}
    />
  );
}
