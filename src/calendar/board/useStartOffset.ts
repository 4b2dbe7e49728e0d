import { type RefObject, useEffectEvent, useLayoutEffect } from "react";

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
    scroll(scroller);
    // A page that has just been mounted may have no layout yet; it has one before its first paint.
    const firstLayout = new ResizeObserver(() => {
      firstLayout.disconnect();
      scroll(scroller);
    });
    firstLayout.observe(scroller);
    return () => firstLayout.disconnect();
  }, [scrollerRef, key]);
}
