import { SubHeader } from "../../shell/navigation/SubHeader";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { showToast } from "../../state/toast";
import type { ScanSource } from "./pickDocument";
import { ScanChoices } from "./ScanChoices";
import "./Scanner.css";
import { scanOutcomeText, useDocumentScan } from "./useDocumentScan";

/** The header and the viewfinder illustration of the scanner page. */
export function ScannerIntro() {
  const { up } = useNavigation();
  return (
    <div className="pane scanner-view">
      <SubHeader title="Skener" subtitle="Účtenka, seznam nebo recept" onBack={up} />
      <div className="scanner-view__frame" aria-hidden>
        <span className="scanner-view__paper" />
        <span className="scanner-view__line" />
      </div>
      <p>
        Nahraj fotku nebo PDF — AI pozná, jestli jde o účtenku, nákupní seznam nebo recept, a rovnou
        založí košík či recept.
      </p>
    </div>
  );
}

const hints = {
  camera: "Účtenka, lístek nebo stránka receptu",
  file: "Obrázek z galerie nebo PDF",
};

export function ScannerChoices() {
  const { busy, status, scanFrom } = useDocumentScan();
  const scan = async (source: ScanSource) => {
    const outcome = await scanFrom(source);
    if (outcome) showToast(scanOutcomeText(outcome, "ze seznamu"));
  };
  return <ScanChoices hints={hints} busy={busy} status={status} onPick={scan} />;
}
