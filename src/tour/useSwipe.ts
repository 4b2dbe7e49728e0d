import { type TouchEvent, useRef } from "react";

const axisLockPx = 6;

interface Swipe {
  onMove(dx: number): void;
  /** Also for a cancelled touch. `width` is that of the swiped element. */
  onEnd(dx: number, width: number): void;
}

interface Gesture {
  x: number;
  y: number;
  dx: number;
  axis?: "horizontal" | "vertical";
}

/** Touch handlers that report horizontal swipes. The element needs `touch-action: pan-y`. */
export function useSwipe({ onMove, onEnd }: Swipe) {
  const gesture = useRef<Gesture>(undefined);

  function onTouchStart({ touches }: TouchEvent) {
    const [touch] = Array.from(touches);
    // A second finger must not restart a swipe that is under way.
    if (touch && touches.length === 1) {
      gesture.current = { x: touch.clientX, y: touch.clientY, dx: 0 };
    }
  }

  function onTouchMove({ touches }: TouchEvent) {
    const [touch, swipe] = [touches[0], gesture.current];
    if (!touch || !swipe) return;
    swipe.dx = touch.clientX - swipe.x;
    const [across, down] = [Math.abs(swipe.dx), Math.abs(touch.clientY - swipe.y)];
    if (Math.max(across, down) >= axisLockPx) {
      swipe.axis ??= across > down ? "horizontal" : "vertical";
    }
    if (swipe.axis === "horizontal") onMove(swipe.dx);
  }

  function onTouchEnd({ currentTarget }: TouchEvent<HTMLElement>) {
    const swipe = gesture.current;
    gesture.current = undefined;
    if (swipe?.axis !== "horizontal") return;
    onEnd(swipe.dx, currentTarget.offsetWidth || 1);
  }

  return { onTouchStart, onTouchMove, onTouchEnd, onTouchCancel: onTouchEnd };
}
