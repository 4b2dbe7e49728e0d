import { useEffectEvent, useLayoutEffect, useRef } from "react";
import { type OpenSheet, registerSheet, topSheet } from "./overlayStack";

/**
 * Registers an open sheet as the top layer, which handles Back, Escape and backdrop clicks. Returns
 * the function that unregisters it when it starts closing.
 */
export function useSheetLayer({ close, refusesClose }: OpenSheet): () => void {
  const onClose = useEffectEvent(close);
  const onAsk = useEffectEvent(refusesClose);
  const leave = useRef(() => {});

  useLayoutEffect(() => {
    const sheet = { close: () => onClose(), refusesClose: (goOn?: () => void) => onAsk(goOn) };
    leave.current = registerSheet(sheet);

    const onClick = ({ target }: MouseEvent) => {
      const onBackdrop = target instanceof Element && target.matches(".sheet-backdrop");
      if (onBackdrop && topSheet() === sheet) onClose();
    };
    document.addEventListener("click", onClick, true);
    return () => {
      document.removeEventListener("click", onClick, true);
      leave.current();
    };
  }, []);

  return () => leave.current();
}
