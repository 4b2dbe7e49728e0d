/*
 * Holds the typed text in the sheet and lets it decide, through canClose, whether the sheet may
 * go.
 */
import { f7 } from "framework7-react";
import { useState } from "react";
import { RoutedSheet } from "../../../../src/shell/sheets/RoutedSheet";
import { SheetPopupHeader } from "../../../../src/shell/sheets/SheetPopupHeader";

/** A sheet that asks before it drops what was typed. */
export default function RecipeRowPage() {
  const [text, setText] = useState("");
  // Returns true only for empty text, so even a single space blocks closing. Looking for a visible
  // dialog first keeps repeated attempts from stacking a second question on the first.
  const ask = () => {
    if (text && !document.querySelector(".dialog.modal-in")) {
      f7.dialog.confirm("Krok má rozdělané změny.", "Neuložené změny");
    }
    return text === "";
  };
  return (
    <RoutedSheet canClose={ask}>
      {({ close }) => (
        <>
          <SheetPopupHeader title="Krok" onClose={close} />
          <textarea aria-label="Popis" value={text} onChange={(e) => setText(e.target.value)} />
          <p>Na jazyku i v koláči</p>
        </>
      )}
    </RoutedSheet>
  );
}
