import { f7 } from "framework7-react";
import { f7events } from "framework7-react/shared/f7.js";

/**
 * Tears down open sheets and dialogs before a layout change. Framework7 would keep their listeners
 * and transitions, and throw once the elements are gone.
 */
export function leaveSheets(): void {
  f7events.off("modalsRouterDidUpdate");
  for (const element of document.querySelectorAll<HTMLElement>(".sheet-modal")) {
    for (const animation of element.getAnimations()) animation.cancel();
    const sheet = f7.sheet.get(element);
    sheet?.emit("close", sheet);
  }
  // Framework7 would queue all later dialogs behind an open one. Closing one may open the next.
  while (document.querySelector(".dialog.modal-in")) f7.dialog.close();
}
