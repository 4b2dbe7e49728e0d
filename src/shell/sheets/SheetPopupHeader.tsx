import type { ReactNode } from "react";
import { lockPointerSoon } from "./pointerLock";

interface SheetPopupHeaderProps {
  title: ReactNode;
  onClose?: () => void;
  onSave?: () => void;
  saveLabel?: string;
  saveDisabled?: boolean;
  closeLabel?: string;
  children?: ReactNode;
}

export function SheetPopupHeader({
  title,
  onClose,
  onSave,
  saveLabel = "Uložit",
  saveDisabled = false,
  closeLabel = "Zavřít",
  children,
}: SheetPopupHeaderProps) {
  return (
    <div className="sheet-popup-header">
      <h2 className="sheet-title">{title}</h2>
      <div className="sheet-popup-header-actions">
        {onSave && (
          <button
            type="button"
            className="btn-sheet btn-primary-sheet sheet-popup-header-btn"
            disabled={saveDisabled}
            onClick={onSave}
          >
            {saveLabel}
          </button>
        )}
        <button
          type="button"
          className="sheet-popup-close"
          aria-label={closeLabel}
          onClick={(event) => {
            lockPointerSoon({ x: event.clientX, y: event.clientY });
            onClose?.();
          }}
        >
          ✕
        </button>
      </div>
      {children}
    </div>
  );
}
