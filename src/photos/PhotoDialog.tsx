import type { ReactNode } from "react";
import { createPortal } from "react-dom";
import { useOverlayBackClose } from "../shell/sheets/useOverlayBackClose";

interface PhotoDialogProps {
  className: string;
  label: string;
  /** Called by Back and Escape; the owner then removes the dialog. */
  onClose: () => void;
  children: ReactNode;
}

/** Lies over everything, also over the sheet that it was opened in. */
export function PhotoDialog({ className, label, onClose, children }: PhotoDialogProps) {
  useOverlayBackClose(onClose);
  return createPortal(
    <dialog
      ref={show}
      className={className}
      aria-label={label}
      onCancel={(event) => {
        event.preventDefault();
        onClose();
      }}
    >
      {children}
    </dialog>,
    document.querySelector(".app") ?? document.body,
  );
}

function show(dialog: HTMLDialogElement | null): void {
  dialog?.showModal();
  dialog?.querySelector<HTMLElement>("[data-autofocus]")?.focus();
}
