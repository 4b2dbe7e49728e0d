import { PartyPopper } from "lucide-react";
import "../../../src/shell/overlays/Celebration.css";
import "../../../src/shell/overlays/OverlayToast.css";
import type { Pieces } from "../pieces";

export const pieces: Pieces = {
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
};
