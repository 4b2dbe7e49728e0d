import { useEffect, useEffectEvent } from "react";
import { loadPicker } from "../framework7";

/** Creates a Framework7 picker once its module has loaded. `create` returns the cleanup. */
export function usePicker(create: () => (() => void) | undefined): void {
  const createLatest = useEffectEvent(create);
  useEffect(() => {
    let isUnmounted = false;
    let cleanUp: (() => void) | undefined;
    loadPicker().then(() => {
      if (!isUnmounted) cleanUp = createLatest();
    }, console.error);
    return () => {
      isUnmounted = true;
      cleanUp?.();
    };
  }, []);
}
