import type { ReactNode } from "react";
import { createPortal } from "react-dom";
import { SheetPopupHeader } from "./SheetPopupHeader";
import "./OverlaySheet.css";
import { useOverlayLayer } from "./useOverlayLayer";
import { useSheetDrag } from "./useSheetDrag";

interface Expansion {
  expanded: boolean;
  onChange: (expanded: boolean) => void;
  /** Accessible name of the toggle button. */
  label: string;
}

interface OverlaySheetProps {
  title: string;
  subtitle?: string;
  /** Called on Back, Escape, a drag down and a backdrop tap; the owner then unmounts the sheet. */
  onClose: () => void;
  /** As in `RoutedSheet`. */
  canClose?: (goOn?: () => void) => boolean;
  /** Puts "Uložit" and a close button into a sticky header, for long forms. */
  onSave?: () => void;
  /** The same header with the close button alone, for a sheet without a footer. */
  closeButton?: boolean;
  /** Lets the sheet be dragged to full height. Back and Escape then collapse it first. */
  expansion?: Expansion;
  children: ReactNode;
}

/**
 * A sheet without a route, such as a picker. It opens above everything, including routed sheets.
 */
export function OverlaySheet(props: OverlaySheetProps) {
  const { title, subtitle, onClose, canClose, onSave, closeButton, expansion, children } = props;
  const expanded = expansion?.expanded ?? false;
  const collapse = () => expansion?.onChange(false);
  const onExpand = expansion && !expanded ? () => expansion.onChange(true) : undefined;
  const refusesClose = (goOn?: () => void) => canClose?.(goOn) === false;
  const close = () => {
    if (!refusesClose()) onClose();
  };
  const { ref: dragRoot } = useSheetDrag(onClose, { onExpand, onCollapse: refusesClose });
  const layer = useOverlayLayer(expanded ? collapse : close, refusesClose);

  return createPortal(
    <div ref={layer} className="overlay-sheet">
      {/* biome-ignore lint/a11y/noStaticElementInteractions: Escape does the same */}
      {/* biome-ignore lint/a11y/useKeyWithClickEvents: see above */}
      <div className="overlay-sheet-backdrop" onClick={close} />
      <div ref={dragRoot} className="overlay-sheet__panel" data-expanded={expansion?.expanded}>
        {expansion ? (
          <ExpandingTitle title={title} {...expansion} />
        ) : (
          <>
            <div className="sheet-handle" />
            {onSave || closeButton ? (
              <SheetPopupHeader title={title} onClose={onClose} onSave={onSave} />
            ) : (
              <h2 className="sheet-title">{title}</h2>
            )}
          </>
        )}
        {subtitle && <p className="sheet-sub">{subtitle}</p>}
        {children}
      </div>
    </div>,
    document.querySelector(".app") ?? document.body,
  );
}

/** The handle and the title, covered by one toggle button. */
function ExpandingTitle({ title, expanded, onChange, label }: Expansion & { title: string }) {
  return (
    <div className="overlay-sheet__head">
      <div className="sheet-handle" />
      <h2 className="sheet-title">{title}</h2>
      <button type="button" aria-label={label} title={label} onClick={() => onChange(!expanded)} />
    </div>
  );
}
