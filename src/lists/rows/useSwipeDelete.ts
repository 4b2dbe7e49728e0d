import { f7 } from "framework7-react";
import { useCallback, useEffectEvent, useLayoutEffect, useRef } from "react";
import { hapticTap } from "../../native/hapticTap";

/** Swipe to delete. Framework7 runs the gesture; this handles its result. */
export function useSwipeDelete(onRemove: (() => void) | undefined) {
  const entry = useRef<HTMLLIElement>(null);
  const enabled = Boolean(onRemove);

  const remove = useEffectEvent(() => {
    hapticTap();
    onRemove?.();
  });
  useLayoutEffect(() => {
    const row = entry.current;
    if (!enabled || !row) return;
    const onDeleted = () => {
      remove();
      // Framework7 has collapsed the row, which has to come back if the removal was refused.
      setTimeout(() => resetStyles(row));
    };
    row.addEventListener("swipeout:deleted", onDeleted);
    return () => row.removeEventListener("swipeout:deleted", onDeleted);
  }, [enabled]);

  /** Closes a row that is swiped open. False when it wasn't. */
  const closeSwipe = useCallback(() => {
    const row = entry.current;
    if (!row?.matches(".swipeout-opened, .swipeout-active, .swipeout-transitioning")) return false;
    f7.swipeout.close(row);
    return true;
  }, []);

  return { entry, closeSwipe };
}

function resetStyles(row: HTMLElement): void {
  row.style.height = "";
  row.querySelector<HTMLElement>(".swipeout-content")?.style.removeProperty("transform");
}
