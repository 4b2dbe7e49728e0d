import { isTopSheet } from "./overlayStack";

/** Element to refocus if a sheet closes while a confirm dialog covers it. */
let pendingFocusTarget: Element | null = null;

/**
 * Gives an opening sheet the dialog role and traps the focus in it, starting on its
 * "data-autofocus" element if it has one. Returns the function that restores the focus.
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
    // Layers above the sheet come after it in the document.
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
    // A closed sheet stays in the document, hidden, until React unmounts it.
    const isThere = opener?.checkVisibility() && !opener.closest(".modal-out");
    const target = isThere ? opener : pendingFocusTarget;
    pendingFocusTarget = null;
    // Blur, so that a sheet still closing under this one can restore the focus itself.
    if (!target && now instanceof HTMLElement) now.blur();
    // Focusing a text field would reopen the on-screen keyboard.
    if (!(target instanceof HTMLElement) || target.matches("input, textarea")) return;
    // Show the focus ring only if the opener had it, even if the user has typed since.
    target.focus({ preventScroll: true, focusVisible });
  };
}

/** Focuses the layer and makes its siblings inert. Returns the function that undoes both. */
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
