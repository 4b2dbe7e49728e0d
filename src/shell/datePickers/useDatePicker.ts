import { useEffect, useEffectEvent } from "react";
import { loadDatePickers } from "../framework7";

/** Creates a Framework7 calendar or picker once its module has loaded. `create` returns the cleanup. */
export function useDatePicker(create: () => (() => void) | undefined): void {
  const createLatest = useEffectEvent(create);
  useEffect(() => {
    let isUnmounted = false;
    let cleanUp: (() => void) | undefined;
    loadDatePickers().then(() => {
      if (!isUnmounted) cleanUp = createLatest();
    }, console.error);
    return () => {
      isUnmounted = true;
      cleanUp?.();
    };
  }, []);
}
