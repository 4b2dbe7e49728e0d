import { useEffectEvent, useLayoutEffect, useRef, useState } from "react";
import { type StripViewport, stripWeeks } from "./stripGeometry";
import { onPageInit } from "./useStartOffset";

interface PeriodStripOptions {
  axis: "x" | "y";
  /** Weeks rendered on each side of the viewport. */
  overscan: number;
  /** In px: one week, and the part of the scroller that nothing covers. */
  measure: (scroller: HTMLElement) => { week: number; viewport: number };
  /** Each new value scrolls to `startOf`. */
  jump: unknown;
  startOf: (viewportSize: number) => number;
  /** Called for the user's scrolling, never for a jump. */
  onScroll: (viewport: StripViewport) => void;
}

/**
 * A virtualised strip of weeks. It has its full length from the start, so nothing is ever inserted in
 * front of the viewport and a fling is never interrupted. Sets `--week-size` and `--weeks` on the
 * scroller, and returns the indexes of the weeks to render.
 */
export function usePeriodStrip(options: PeriodStripOptions) {
  const { axis, overscan, jump } = options;
  const scrollerRef = useRef<HTMLDivElement>(null);
  const [first, setFirst] = useState(0);
  const [end, setEnd] = useState(0);
  const latest = useEffectEvent(() => options);

  // biome-ignore lint/correctness/useExhaustiveDependencies: re-runs on each jump
  useLayoutEffect(() => {
    const scroller = scrollerRef.current;
    if (!scroller) return;
    const offset = axis === "x" ? "scrollLeft" : "scrollTop";
    let week = 0;
    let ownOffset: number | null = null;
    let viewport: StripViewport | null = null;

    const show = (shown: StripViewport) => {
      viewport = shown;
      setFirst(Math.max(0, Math.floor(shown.start) - overscan));
      setEnd(Math.min(stripWeeks, Math.ceil(shown.start + shown.size) + overscan));
    };

    const layOut = () => {
      const sizes = latest().measure(scroller);
      if (sizes.week <= 0 || sizes.viewport <= 0) return;
      const size = sizes.viewport / sizes.week;
      const hasScrolled = viewport !== null && ownOffset === null;
      const start = hasScrolled && viewport ? viewport.start : latest().startOf(size);
      if (!hasScrolled || sizes.week !== week) {
        week = sizes.week;
        scroller.style.setProperty("--week-size", `${week}px`);
        scroller.style.setProperty("--weeks", `${stripWeeks}`);
        scroller[offset] = start * week;
        if (!hasScrolled) ownOffset = scroller[offset];
      }
      show({ start, size });
    };

    const follow = () => {
      if (!viewport || scroller[offset] === ownOffset) return;
      ownOffset = null;
      show({ start: scroller[offset] / week, size: viewport.size });
      latest().onScroll(viewport);
    };

    layOut();
    const stopPageInit = onPageInit(scroller, layOut);
    const resizes = new ResizeObserver(layOut);
    resizes.observe(scroller);
    // Browsers dispatch at most one scroll event for each frame.
    scroller.addEventListener("scroll", follow, { passive: true });
    return () => {
      stopPageInit();
      resizes.disconnect();
      scroller.removeEventListener("scroll", follow);
    };
  }, [axis, overscan, jump]);

  return { scrollerRef, indexes: Array.from({ length: end - first }, (_, step) => first + step) };
}
