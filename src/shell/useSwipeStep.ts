import { type TouchEvent as ReactTouchEvent, useRef } from "react";

export type Point = Pick<Touch, "clientX" | "clientY">;

/** The main direction of a move, once it has gone far enough on either axis. */
export function axisOf(from: Point, to: Point, slop: number): "x" | "y" | null {
  const [dx, dy] = [Math.abs(to.clientX - from.clientX), Math.abs(to.clientY - from.clientY)];
  if (Math.max(dx, dy) < slop) return null;
  return dx > dy ? "x" : "y";
}

const swipeSlop = 6;
const swipeDistance = 48;

/** Touch handlers that step forward for a swipe to the left, and back for one to the right. */
export function useSwipeStep(step: (by: number) => void) {
  const swipe = useRef<{ start: Point; last: Point; axis: "x" | "y" | null } | null>(null);
  const end = (event: ReactTouchEvent) => {
    const { current } = swipe;
    swipe.current = null;
    const dx = current?.axis === "x" ? current.last.clientX - current.start.clientX : 0;
    if (Math.abs(dx) < swipeDistance) return;
    // Suppresses the click that could follow.
    if (event.cancelable) event.preventDefault();
    step(dx < 0 ? 1 : -1);
  };
  return {
    onTouchStart({ touches }: ReactTouchEvent) {
      const start = touches.length === 1 && touches[0];
      swipe.current = start ? { start, last: start, axis: null } : null;
    },
    onTouchMove({ touches }: ReactTouchEvent) {
      if (!swipe.current || !touches[0]) return;
      swipe.current.last = touches[0];
      swipe.current.axis ??= axisOf(swipe.current.start, touches[0], swipeSlop);
    },
    onTouchEnd: end,
    onTouchCancel: end,
  };
}
