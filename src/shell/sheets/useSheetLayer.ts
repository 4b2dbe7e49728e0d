import { useEffectEvent, useLayoutEffect, useRef } from "react";
import { type OpenSheet, registerSheet } from "./overlayStack";

/**
 * Registers an open sheet as the top layer, which Back, Escape and backdrop clicks close. Returns the
 * function that unregisters it when it starts closing.
 */
export function useSheetLayer({ close, refusesClose }: OpenSheet): () => void {
  const onClose = useEffectEvent(close);
  const onAsk = useEffectEvent(refusesClose);
  const leave = useRef(() => {});

  useLayoutEffect(() => {
    leave.current = registerSheet({
      close: () => onClose(),
      refusesClose: (goOn) => onAsk(goOn),
    });
    return () => leave.current();
  }, []);

  return () => leave.current();
}
