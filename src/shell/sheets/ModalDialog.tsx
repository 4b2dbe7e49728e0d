import { type ComponentProps, useLayoutEffect, useRef } from "react";

interface ModalDialogProps extends Omit<ComponentProps<"dialog">, "ref" | "onCancel"> {
  /** Called on Escape. Without it the dialog can't be dismissed. */
  onDismiss?: () => void;
}

/** A native modal dialog, open while mounted: the browser traps the focus and makes the app inert. */
export function ModalDialog({ onDismiss, ...rest }: ModalDialogProps) {
  const dialog = useRef<HTMLDialogElement>(null);
  useLayoutEffect(() => {
    const element = dialog.current;
    element?.showModal();
    element?.focus({ preventScroll: true });
    // `showModal` has scrolled a tall dialog to its first control.
    element?.scrollTo(0, 0);
    return () => element?.close();
  }, []);
  return (
    <dialog
      ref={dialog}
      tabIndex={-1}
      closedby={onDismiss ? "closerequest" : "none"}
      onCancel={(event) => {
        event.preventDefault();
        onDismiss?.();
      }}
      {...rest}
    />
  );
}
