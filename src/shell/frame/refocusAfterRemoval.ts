import { isFocusedByKeyboard, rememberFocus } from "../focusMemory";

/**
 * When the element with the keyboard focus is removed, focuses what followed it. Tab would
 * otherwise start at the top of the app.
 */
export function refocusAfterRemoval(): () => void {
  let focused: Element | undefined;
  let returnFocus = () => {};
  const remember = ({ target }: FocusEvent) => {
    focused = target instanceof Element && isFocusedByKeyboard(target) ? target : undefined;
    if (focused) returnFocus = rememberFocus();
  };
  const observer = new MutationObserver(() => {
    if (!focused || focused.isConnected) return;
    focused = undefined;
    // What removed it may focus something else by itself.
    setTimeout(() => {
      if (document.activeElement === document.body) returnFocus();
    });
  });
  document.addEventListener("focusin", remember);
  observer.observe(document.body, { childList: true, subtree: true });
  return () => {
    document.removeEventListener("focusin", remember);
    observer.disconnect();
  };
}
