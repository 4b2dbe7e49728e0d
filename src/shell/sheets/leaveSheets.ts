import { f7 } from "framework7-react";
import { f7events } from "framework7-react/shared/f7.js";

/**
 * For a layout that is about to go with its sheets. The kit would go on listening and moving for
 * them, and fail at what is no longer there.
 */
export function leaveSheets(): void {
  f7events.off("modalsRouterDidUpdate");
  for (const element of document.querySelectorAll<HTMLElement>(".sheet-modal")) {
    for (const animation of element.getAnimations()) animation.cancel();
    const sheet = f7.sheet.get(element);
    sheet?.emit("close", sheet);
  }
  // The kit would hold back every later question. Closing one may open the next.
  while (document.querySelector(".dialog.modal-in")) f7.dialog.close();
}
