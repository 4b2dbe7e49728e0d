import { type RefObject, useEffectEvent, useLayoutEffect } from "react";

/** The router may append a page again after React has mounted it, which resets its scroll offsets. */
export function onPageInit(element: Element, listener: () => void): () => void {
  const page = element.closest(".page");
  page?.addEventListener("page:init", listener);
  return () => page?.removeEventListener("page:init", listener);
}

/** Scrolls a view to its starting offset when it mounts, and again when `key` changes. */
export function useStartOffset(
  scrollerRef: RefObject<HTMLElement | null>,
  scrollToStart: (scroller: HTMLElement) => void,
  key?: unknown,
): void {
  const scroll = useEffectEvent(scrollToStart);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the key says when to scroll again
  useLayoutEffect(() => {
    const scroller = scrollerRef.current;
    if (!scroller) return;
    let offset = 0;
    const start = () => {
      scroll(scroller);
      offset = scroller.scrollTop;
    };
    start();
    const stopPageInit = onPageInit(scroller, start);
    // When the app starts on this page, the bars come after it and change how far it can scroll.
    const resizes = new ResizeObserver(() => scroller.scrollTop === offset && start());
    resizes.observe(scroller);
    return () => {
      stopPageInit();
      resizes.disconnect();
    };
  }, [scrollerRef, key]);
}
