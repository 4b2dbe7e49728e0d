import { f7, f7ready } from "framework7-react";
import { keepFocusIn } from "./sheetFocus";

const openModalSelector = ".dialog.modal-in, .actions-modal.modal-in, .popover.modal-in";

/** Closes the dialog, action sheet or popover on top. False when there was none. */
export function closeTopModal(): boolean {
  const modal = [...document.querySelectorAll<HTMLElement>(openModalSelector)].at(-1);
  if (!modal) return false;
  // Work that can't be stopped shows such a dialog and takes it away itself.
  if (modal.matches(".dialog-preloader")) return true;
  if (modal.matches(".dialog")) f7.dialog.close(modal);
  else if (modal.matches(".actions-modal")) f7.actions.close(modal);
  else f7.popover.close(modal);
  return true;
}

/** Escape, too, belongs to the question on top, before anything under it hears of it. */
export function closeModalsByEscape(): void {
  window.addEventListener(
    "keydown",
    (event) => {
      if (event.key === "Escape" && closeTopModal()) event.stopImmediatePropagation();
    },
    true,
  );
}

/** The keyboard goes on in a question, at the answer that loses nothing, until the question closes. */
export function keepFocusInDialogs(): void {
  f7ready((app) => {
    app.on("dialogOpen", (dialog) => {
      const { el } = dialog;
      const safeControl =
        el.querySelector("input, .dialog-button.button-fill:not(.color-red)") ??
        el.querySelector(".dialog-button:not(.color-red)");
      safeControl?.setAttribute("data-autofocus", "");
      dialog.once("close", keepFocusIn(el));
    });
  });
}
