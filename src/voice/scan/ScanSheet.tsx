import { RoutedSheet } from "../../shell/sheets/RoutedSheet";
import { SheetPopupHeader } from "../../shell/sheets/SheetPopupHeader";
import type { ScanSource } from "./pickDocument";
import { ScanChoices, type ScanChoicesProps } from "./ScanChoices";
import "./ScanSheet.css";

interface ScanSheetProps extends Omit<ScanChoicesProps, "onPick"> {
  pinKey: string;
  title: string;
  intro: string;
  onPick: (source: ScanSource, closeRoute: () => void) => void;
}

/** The sheet that imports a document. It can't be closed while a scan runs. */
export function ScanSheet({ pinKey, title, intro, onPick, ...choices }: ScanSheetProps) {
  return (
    <RoutedSheet
      variant="popup"
      className="scan-sheet"
      pinKey={pinKey}
      canClose={() => !choices.busy}
    >
      {({ close, closeRoute }) => (
        <>
          <SheetPopupHeader title={title} onClose={close} />
          <p className="sheet-sub">{intro}</p>
          <ScanChoices {...choices} onPick={(source) => onPick(source, closeRoute)} />
          <div className="sheet-foot">
            <button type="button" className="btn" disabled={choices.busy} onClick={close}>
              Zavřít
            </button>
          </div>
        </>
      )}
    </RoutedSheet>
  );
}
