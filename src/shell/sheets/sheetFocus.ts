import { isTopSheet } from "./overlayStack";

/** Where the keyboard was before a sheet that has closed under a question. */
let pendingFocusTarget: Element | null = null;

/**
 * An opening sheet is a dialog in which the keyboard goes on and stays, in the field marked
 * "data-autofocus" if there is one. Gives the function that takes it back to where it was.
 */
export function focusSheet(sheet: HTMLElement): () => void {
  const opener = document.activeElement;
  const focusVisible = opener?.matches(":focus-visible");
  sheet.role = "dialog";
  sheet.ariaLabel =
    sheet.querySelector(".sheet-title, .dialog-title")?.textContent ?? sheet.ariaLabel;
  sheet.tabIndex = -1;
  const field = sheet.querySelector<HTMLElement>("[data-autofocus]");
  (field ?? sheet).focus({ preventScroll: true });
  const trapFocus = ({ target }: FocusEvent) => {
    // What lies over the sheet stands behind it in the document.
    const isUnder =
      target instanceof Node &&
      sheet.compareDocumentPosition(target) === Node.DOCUMENT_POSITION_PRECEDING;
    if (isUnder && isTopSheet(sheet)) sheet.focus();
  };
  document.addEventListener("focusin", trapFocus);
  return () => {
    document.removeEventListener("focusin", trapFocus);
    const now = document.activeElement;
    if (now !== document.body && !sheet.contains(now)) {
      pendingFocusTarget = opener;
      return;
    }
    const isThere = opener?.isConnected && !opener.closest(".modal-out");
    const target = isThere ? opener : pendingFocusTarget;
    pendingFocusTarget = null;
    // A sheet that is still closing under this one takes the keyboard back, unless it is elsewhere.
    if (!target && now instanceof HTMLElement) now.blur();
    // In a text field, the phone's own keyboard would come up again.
    if (!(target instanceof HTMLElement) || target.matches("input, textarea")) return;
    // A tapped button gets no ring because somebody typed in the sheet meanwhile.
    target.focus({ preventScroll: true, focusVisible });
  };
}

/** Moves the keyboard into the layer and everything beside it out of reach, until it has gone. */
export function keepFocusIn(layer: HTMLElement): () => void {
  const returnFocus = focusSheet(layer);
  const siblings = [...(layer.parentElement?.children ?? [])].filter(
    (element) => element !== layer && !element.hasAttribute("inert"),
  );
  for (const element of siblings) element.setAttribute("inert", "");
  return () => {
    for (const element of siblings) element.removeAttribute("inert");
    returnFocus();
  };
}
