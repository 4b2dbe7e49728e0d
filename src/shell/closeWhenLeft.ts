/**
 * Closes an element after some time, but not while it has the keyboard focus: the time then starts
 * over when the focus leaves. Returns the function that cancels it.
 */
export function closeWhenLeft(element: HTMLElement, ms: number, close: () => void): () => void {
  let timer: number | undefined;
  const start = () => {
    timer = window.setTimeout(() => {
      if (element.querySelector(":focus-visible")) {
        element.addEventListener("focusout", start, { once: true });
      } else close();
    }, ms);
  };
  start();
  return () => {
    clearTimeout(timer);
    element.removeEventListener("focusout", start);
  };
}
