/** Chromium only; elsewhere the on-screen keyboard pans or shrinks the window. */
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
 * Keeps the on-screen keyboard's height in `--keyboard`, and scrolls the focused field above it.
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
