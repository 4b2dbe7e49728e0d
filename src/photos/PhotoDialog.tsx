import type { ReactNode } from "react";
import { createPortal } from "react-dom";
import { ModalDialog } from "../shell/sheets/ModalDialog";
import { useOverlayBackClose } from "../shell/sheets/useOverlayBackClose";

interface PhotoDialogProps {
  className: string;
  label: string;
  /** Called by Back and Escape; the owner then removes the dialog. */
  onClose: () => void;
  children: ReactNode;
}

/** A modal dialog above everything, including the sheet that opened it. */
export function PhotoDialog({ className, label, onClose, children }: PhotoDialogProps) {
  useOverlayBackClose(onClose);
  return createPortal(
    <ModalDialog className={className} aria-label={label} onDismiss={onClose}>
      {children}
    </ModalDialog>,
    document.querySelector(".app") ?? document.body,
  );
}
