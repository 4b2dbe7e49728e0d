/** Known to Chromium only; elsewhere the keyboard moves or shrinks the window. */
interface VirtualKeyboard extends EventTarget {
  overlaysContent: boolean;
  readonly boundingRect: DOMRect;
}

declare global {
  interface Navigator {
    readonly virtualKeyboard?: VirtualKeyboard;
  }
}

/**
 * Keeps the height of the phone's keyboard, which lies over the page, in `--keyboard`, and the field
 * that is typed in above it.
 */
export function trackKeyboard(): void {
  const { virtualKeyboard: keyboard } = navigator;
  if (!keyboard) return;
  keyboard.overlaysContent = true;
  keyboard.addEventListener("geometrychange", () => {
    const { height } = keyboard.boundingRect;
    document.documentElement.style.setProperty("--keyboard", `${height}px`);
    if (height > 0) document.activeElement?.scrollIntoView({ block: "nearest" });
  });
}
