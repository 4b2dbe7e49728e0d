import { useState } from "react";
import { MenuTile } from "../../shell/controls/MenuTile";
import { RoutedSheet } from "../../shell/sheets/RoutedSheet";
import { type Exporters, type ExportKind, exportKinds, runExport } from "./exportKinds";

interface ExportSheetProps {
  pinKey: string;
  subtitle: string;
  /** Null when the record is not there. */
  exporters: Exporters | null;
}

export function ExportSheet({ pinKey, subtitle, exporters }: ExportSheetProps) {
  const [running, setRunning] = useState(false);

  const run = async (kind: ExportKind, close: () => void) => {
    if (!exporters) return;
    setRunning(true);
    const succeeded = await runExport(kind, exporters);
    setRunning(false);
    if (succeeded) close();
  };

  return (
    <RoutedSheet pinKey={pinKey}>
      {({ closeRoute }) => (
        <>
          <h2 className="sheet-title">Export a tisk</h2>
          <p className="sheet-sub">{subtitle}</p>
          <div className="menu-grid">
            {exportKinds.map((kind) => (
              <MenuTile
                key={kind.label}
                icon={<kind.Icon />}
                label={kind.label}
                disabled={running}
                onClick={() => run(kind, closeRoute)}
              />
            ))}
          </div>
        </>
      )}
    </RoutedSheet>
  );
}
