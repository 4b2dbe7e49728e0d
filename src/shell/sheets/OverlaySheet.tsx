import type { ReactNode } from "react";
import { createPortal } from "react-dom";
import { SheetPopupHeader } from "./SheetPopupHeader";
import "./OverlaySheet.css";
import { useOverlayLayer } from "./useOverlayLayer";
import { useSheetDrag } from "./useSheetDrag";

interface OverlaySheetProps {
  title: string;
  subtitle?: string;
  /** Called by Back, Escape, a pull and a tap beside the sheet; the owner then removes it. */
  onClose: () => void;
  /** Puts "Uložit" and a close button into a sticky header, for long forms. */
  onSave?: () => void;
  /** The same header with the close button alone, for a sheet without a footer. */
  closeButton?: boolean;
  children: ReactNode;
}

/** A sheet without an address of its own, such as a picker. It lies over everything, also over sheets. */
export function OverlaySheet(props: OverlaySheetProps) {
  const { title, subtitle, onClose, onSave, closeButton, children } = props;
  const { ref: dragRoot } = useSheetDrag(onClose);
  const layer = useOverlayLayer(onClose);

  return createPortal(
    <div ref={layer} className="overlay-sheet">
      {/* biome-ignore lint/a11y/noStaticElementInteractions: Escape does the same */}
      {/* biome-ignore lint/a11y/useKeyWithClickEvents: see above */}
      <div className="overlay-sheet-backdrop" onClick={onClose} />
      <div ref={dragRoot} className="overlay-sheet__panel">
        <div className="sheet-handle" />
        {onSave || closeButton ? (
          <SheetPopupHeader title={title} onClose={onClose} onSave={onSave} />
        ) : (
          <h2 className="sheet-title">{title}</h2>
        )}
        {subtitle && <p className="sheet-sub">{subtitle}</p>}
        {children}
      </div>
    </div>,
    document.querySelector(".app") ?? document.body,
  );
}
