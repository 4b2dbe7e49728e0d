import { type MouseEvent, type PointerEvent, useEffect, useRef } from "react";
import { hapticTap } from "../../native/hapticTap";
import { isOnRowControl } from "./rowControls";

const longPressMs = 500;
const longPressSlopPx = 8;

interface Press {
  x: number;
  y: number;
  timer: ReturnType<typeof setTimeout>;
}

/** Detects a long press by touch, as opposed to a tap, scroll or swipe. */
export function useLongPress(onLongPress: (() => void) | undefined) {
  const press = useRef<Press | null>(null);
  const fired = useRef(false);

  const cancel = () => {
    clearTimeout(press.current?.timer);
    press.current = null;
  };
  useEffect(() => () => clearTimeout(press.current?.timer), []);

  const fire = () => {
    cancel();
    fired.current = true;
    hapticTap();
    onLongPress?.();
  };

  return {
    /** Whether this click is the end of a long press. Not every phone fires one. */
    endsLongPress(): boolean {
      const ends = fired.current;
      fired.current = false;
      return ends;
    },
    handlers: {
      onPointerDown(event: PointerEvent) {
        fired.current = false;
        cancel();
        if (!onLongPress || event.pointerType === "mouse" || !event.isPrimary) return;
        if (isOnRowControl(event)) return;
        press.current = {
          x: event.clientX,
          y: event.clientY,
          timer: setTimeout(fire, longPressMs),
        };
      },
      onPointerMove({ clientX, clientY }: PointerEvent) {
        const { current } = press;
        if (current && Math.hypot(clientX - current.x, clientY - current.y) > longPressSlopPx) {
          cancel();
        }
      },
      onPointerUp: cancel,
      onPointerCancel: cancel,
      onContextMenu(event: MouseEvent) {
        if (press.current) fire();
        if (fired.current) event.preventDefault();
      },
    },
  };
}
