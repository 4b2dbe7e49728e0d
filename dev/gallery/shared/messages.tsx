/*
 * Shows a toast and a confirmation dialog as plain markup, with no handlers behind their buttons.
 */
import "../../../src/shell/frame/AppToast.css";
import type { Pieces } from "../pieces";

export const pieces: Pieces = {
  // No toast component is rendered here, only its class names, which is why AppToast.css is
  // imported directly at the top.
  Toast: () => (
    <div className="app-toast show has-action">
      Smazáno
      <button type="button">Vrátit</button>
    </div>
  ),
  Dialog: () => (
    <div className="dialog modal-in">
      <div className="dialog-inner">
        <div className="dialog-title">Odstranit seznam</div>
        <div className="dialog-text">
          Opravdu odstranit seznam „Víkendový nákup“? Přesune se do koše, odkud ho můžeš vrátit.
        </div>
      </div>
      <div className="dialog-buttons">
        <button type="button" className="dialog-button">
          Zrušit
        </button>
        <button type="button" className="dialog-button color-red">
          Odstranit
        </button>
      </div>
    </div>
  ),
};
