import { f7 } from "framework7-react";

const openModalSelector = ".dialog.modal-in, .actions-modal.modal-in, .popover.modal-in";

/** The dialog, action sheet or popover that lies over everything else. */
export function topModal(): HTMLElement | undefined {
  return [...document.querySelectorAll<HTMLElement>(openModalSelector)].at(-1);
}

/** False when there was none to close. */
export function closeTopModal(): boolean {
  const modal = topModal();
  if (!modal) return false;
  // Work that can't be stopped shows such a dialog and takes it away itself.
  if (modal.matches(".dialog-preloader")) return true;
  if (modal.matches(".dialog")) f7.dialog.close(modal);
  else if (modal.matches(".actions-modal")) f7.actions.close(modal);
  else f7.popover.close(modal);
  return true;
}
