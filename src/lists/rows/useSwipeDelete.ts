import { f7 } from "framework7-react";
import { useCallback, useEffectEvent, useLayoutEffect, useRef } from "react";
import { hapticTap } from "../../native/hapticTap";

/** Lets a row be swiped away. The kit moves it; this listens to how that ends. */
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
      // The kit has folded the row away, and a refused removal leaves it on the page.
      setTimeout(() => unfold(row));
    };
    row.addEventListener("swipeout:deleted", onDeleted);
    return () => row.removeEventListener("swipeout:deleted", onDeleted);
  }, [enabled]);

  /** A tap on a row that stands open only closes it. False when there was nothing to close. */
  const closeSwipe = useCallback(() => {
    const row = entry.current;
    if (!row?.matches(".swipeout-opened, .swipeout-active, .swipeout-transitioning")) return false;
    f7.swipeout.close(row);
    return true;
  }, []);

  return { entry, closeSwipe };
}

function unfold(row: HTMLElement): void {
  row.style.height = "";
  row.querySelector<HTMLElement>(".swipeout-content")?.style.removeProperty("transform");
}
