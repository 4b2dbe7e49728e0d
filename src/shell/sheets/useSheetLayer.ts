import { useEffectEvent, useLayoutEffect, useRef } from "react";
import { type OpenSheet, registerSheet, topSheet } from "./overlayStack";

/**
 * Makes a sheet the top layer for as long as it is open: Back, Escape and a click on the backdrop
 * are its own then. Gives the function that ends this when the sheet begins to close.
 */
export function useSheetLayer({ close, refusesClose }: OpenSheet): () => void {
  const onClose = useEffectEvent(close);
  const onAsk = useEffectEvent(refusesClose);
  const leave = useRef(() => {});

  useLayoutEffect(() => {
    const sheet = { close: () => onClose(), refusesClose: () => onAsk() };
    leave.current = registerSheet(sheet);

    const onKey = (event: KeyboardEvent) => {
      if (event.key !== "Escape" || topSheet() !== sheet) return;
      // An open photo has an Escape of its own.
      if (!document.querySelector(".photo-viewer, .photo-meta")) onClose();
    };
    const onClick = ({ target }: MouseEvent) => {
      const onBackdrop = target instanceof Element && target.matches(".sheet-backdrop");
      if (onBackdrop && topSheet() === sheet) onClose();
    };
    document.addEventListener("keydown", onKey);
    document.addEventListener("click", onClick, true);
    return () => {
      document.removeEventListener("keydown", onKey);
      document.removeEventListener("click", onClick, true);
      leave.current();
    };
  }, []);

  return () => leave.current();
}
