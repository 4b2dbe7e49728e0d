/*
 * Fills a routed sheet with content that competes with dragging it: a text area, a row that
 * scrolls sideways and a list long enough to scroll. The status line reports which category was
 * pressed.
 */
import { useState } from "react";
import { RoutedSheet } from "../../../../src/shell/sheets/RoutedSheet";
import { SheetPopupHeader } from "../../../../src/shell/sheets/SheetPopupHeader";

export default function CartCategoryPickPage() {
  // Undefined until the first press, so the status then shows no number. Index 0 is a real choice
  // and is displayed as 0.
  const [picked, setPicked] = useState<number>();
  // The sideways row carries data-no-sheet-drag to mark it off from the sheet's own drag gesture.
  return (
    <RoutedSheet>
      {({ close }) => (
        <>
          <SheetPopupHeader title="Kategorie" onClose={close} />
          <p role="status">Vybráno: {picked}</p>
          <textarea aria-label="Poznámka" rows={4} />
          <ul data-no-sheet-drag="" style={{ display: "flex", overflowX: "auto" }}>
            {Array.from({ length: 20 }, (_, index) => (
              <li key={index} style={{ flex: "none", padding: 20 }}>
                Barva {index}
              </li>
            ))}
          </ul>
          <ul>
            {Array.from({ length: 60 }, (_, index) => (
              <li key={index}>
                <button type="button" className="btn" onClick={() => setPicked(index)}>
                  Kategorie {index}
                </button>
              </li>
            ))}
          </ul>
        </>
      )}
    </RoutedSheet>
  );
}
