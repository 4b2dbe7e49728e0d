import { isFocusedByKeyboard, rememberFocus } from "../focusMemory";
import { liveRegion } from "../liveRegion";
import { lastInput } from "./lastInput";

/**
 * When the element with the keyboard focus is removed, focuses what followed it. Tab would
 * otherwise start at the top of the app. Not after a press of the pointer: beside a field that
 * closes itself, the next Space would tick the row below.
 */
export function refocusAfterRemoval(): () => void {
  let focused: Element | undefined;
  let returnFocus = rememberFocus();
  const remember = ({ target }: FocusEvent) => {
    if (!(target instanceof Element)) return;
    focused = isFocusedByKeyboard(target) ? target : undefined;
    // A toast's action returns the focus to where it was before.
    if (!liveRegion().contains(target)) returnFocus = rememberFocus();
  };
  const observer = new MutationObserver(() => {
    if (!focused || focused.isConnected) return;
    focused = undefined;
    if (lastInput() === "pointerdown") return;
    // What removed it may focus something else by itself.
    setTimeout(() => {
      if (document.activeElement === document.body) returnFocus();
    });
  });
  document.addEventListener("focusin", remember, true);
  observer.observe(document.body, { childList: true, subtree: true });
  return () => {
    document.removeEventListener("focusin", remember, true);
    observer.disconnect();
  };
}
