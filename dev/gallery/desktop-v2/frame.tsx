import { PartyPopper } from "lucide-react";
import { LayoutGroup } from "motion/react";
import { Dialog } from "radix-ui";
import { useId } from "react";
import "../../../src/shell/frame/overlays/Celebration.css";
import { CommandMenu } from "../../../src/shell/frame/overlays/CommandMenu";
import "../../../src/shell/frame/overlays/OverlayToast.css";
import Sidebar from "../../../src/shell/frame/sidebar/Sidebar";
import type { Pieces } from "../pieces";

function Column() {
  return (
    <LayoutGroup id={useId()}>
      <div style={{ width: 228, height: 600 }}>
        <Sidebar />
      </div>
    </LayoutGroup>
  );
}

export const pieces: Pieces = {
  Sidebar: Column,
  Toast: () => (
    <div className="ds ds-toast">
      Recept přesunut do Koše
      <button type="button" className="ds-toast__action">
        Vrátit zpět
      </button>
    </div>
  ),
  Celebration: () => (
    <div className="celebration__card">
      <span className="ds-tile">
        <PartyPopper />
      </span>
      <h2 className="ds-title ds-title--page">Hotovo! Všechno nakoupeno</h2>
      <p>Košík Velký nákup je kompletně odškrtaný.</p>
    </div>
  ),
  CommandMenu: () => (
    <Dialog.Root>
      <div className="ds-dialog">
        <CommandMenu />
      </div>
    </Dialog.Root>
  ),
};
