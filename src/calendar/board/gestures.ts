/*
 * Adds two touch gestures to scrollable calendar elements through native listeners. `useAxisLock`
 * writes the direction of a drag to `data-axis`, while `useScrub` turns a long press into the key
 * of the day under the finger. Both keep the running gesture in variables of the effect rather
 * than in React state; just the scrubbed key causes renders. On cleanup an `AbortController`
 * removes the listeners and the timers and attributes are cleared.
 */
import { type RefObject, useEffect, useState } from "react";
import { hapticTap } from "../../native/hapticTap";
import { axisOf, type Point } from "../../shell/useSwipeStep";

const axisLockSlop = 8;
const axisUnlockMs = 180;

/** Keeps a gesture in a two-way scroller on the axis that it began on, through `data-axis`. */
export function useAxisLock(scrollerRef: RefObject<HTMLElement | null>): void {
  useEffect(() => {
    const scroller = scrollerRef.current;
    if (!scroller) return;
    let start: Point | undefined;
    let timer: number | undefined;
    const unlock = () => {
      // Also cancels a pending unlock, which could otherwise release the axis of the next gesture.
      clearTimeout(timer);
      delete scroller.dataset.axis;
    };
    const begin = ({ touches }: TouchEvent) => {
      unlock();
      // With a second finger there is no start point, so no axis is set.
      start = touches.length === 1 ? touches[0] : undefined;
    };
    const move = ({ touches }: TouchEvent) => {
      const axis = start && touches[0] && axisOf(start, touches[0], axisLockSlop);
      if (!axis) return;
      scroller.dataset.axis = axis;
      // Clearing the start makes the first axis final; later moves return early.
      start = undefined;
    };
    const end = () => {
      // The axis is held for another 180 ms after the touch ends.
      timer = window.setTimeout(unlock, axisUnlockMs);
    };

    const listening = new AbortController();
    const options = { passive: true, signal: listening.signal };
    scroller.addEventListener("touchstart", begin, options);
    scroller.addEventListener("touchmove", move, options);
    scroller.addEventListener("touchend", end, options);
    scroller.addEventListener("touchcancel", end, options);
    return () => {
      listening.abort();
      unlock();
    };
  }, [scrollerRef]);
}

const scrubHoldMs = 350;
const scrubSlop = 8;

/** After a long press, the key (`data-day`) of the cell under the finger; otherwise null. */
export function useScrub(stripRef: RefObject<HTMLElement | null>): string | null {
  const [scrubbed, setScrubbed] = useState<string | null>(null);
  useEffect(() => {
    const strip = stripRef.current;
    if (!strip) return;
    let start: Point | undefined;
    let timer: number | undefined;
    let isActive = false;
    let marked: HTMLElement | undefined;

    const mark = (cell?: HTMLElement) => {
      // The mark is set directly on the DOM node, so at most one cell carries it and moving it
      // doesn't depend on a render.
      marked?.removeAttribute("data-scrubbed");
      cell?.setAttribute("data-scrubbed", "");
      marked = cell;
      setScrubbed(cell?.dataset.day ?? null);
    };
    const hit = ({ clientX, clientY }: Point) => {
      const cell = document.elementFromPoint(clientX, clientY)?.closest<HTMLElement>("[data-day]");
      // Staying on the same cell does nothing, so the haptic tap comes once per cell entered.
      // Outside the strip the last cell stays marked.
      if (!cell || cell === marked || !strip.contains(cell)) return;
      mark(cell);
      hapticTap();
    };
    const reset = () => {
      clearTimeout(timer);
      start = undefined;
      isActive = false;
      mark();
    };
    /** Neither the browser nor the board's swipe may act on an active scrub. */
    const claim = (event: Event) => {
      if (event.cancelable) event.preventDefault();
      event.stopPropagation();
    };

    const begin = ({ touches }: TouchEvent) => {
      reset();
      const point = touches.length === 1 && touches[0];
      if (!point) return;
      start = point;
      timer = window.setTimeout(() => {
        isActive = true;
        // The starting point is still good here, because a move of more than 8 pixels would have
        // cancelled the timer.
        hit(point);
      }, scrubHoldMs);
    };
    const move = (event: TouchEvent) => {
      const point = event.touches[0];
      if (!start || !point) return;
      if (isActive) {
        claim(event);
        hit(point);
        return;
      }
      const distance = Math.hypot(point.clientX - start.clientX, point.clientY - start.clientY);
      // A move that can't be cancelled means the browser is already scrolling, so the press is
      // dropped, as it is after more than 8 pixels.
      if (!event.cancelable || distance > scrubSlop) reset();
    };
    const end = (event: TouchEvent) => {
      // Must come before `reset`, which clears `isActive`. Preventing the default keeps the
      // release from also clicking the day.
      if (isActive) claim(event);
      reset();
    };

    const listening = new AbortController();
    const { signal } = listening;
    strip.addEventListener("touchstart", begin, { passive: true, signal });
    // Must not be passive, or `preventDefault` in `claim` would be ignored and the strip would
    // scroll under the finger.
    strip.addEventListener("touchmove", move, { passive: false, signal });
    strip.addEventListener("touchend", end, { signal });
    strip.addEventListener("touchcancel", end, { signal });
    // Holds back the long-press menu during a touch; a mouse right-click leaves `start` undefined
    // and keeps its menu.
    strip.addEventListener("contextmenu", (event) => start && event.preventDefault(), { signal });
    return () => {
      listening.abort();
      reset();
    };
  }, [stripRef]);
  return scrubbed;
}
