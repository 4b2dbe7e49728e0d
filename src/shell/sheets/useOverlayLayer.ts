import { useEffect, useEffectEvent, useRef } from "react";
import type { Overlay } from "./overlayStack";
import { keepFocusIn } from "./sheetFocus";
import { useOverlayBackClose } from "./useOverlayBackClose";

/** Makes the ref's element a modal layer: it traps the focus and handles Back and Escape. */
export function useOverlayLayer(
  onClose: () => void,
  refusesNavigation?: Overlay["refusesNavigation"],
) {
  useOverlayBackClose(onClose, { refusesNavigation });

  const layer = useRef<HTMLDivElement>(null);
  const close = useEffectEvent(onClose);
  useEffect(() => {
    const onKey = (event: KeyboardEvent) => {
      // Another sheet over this one has made it inert.
      if (event.key !== "Escape" || layer.current?.inert) return;
      // The photo viewer handles Escape itself.
      if (document.querySelector(".photo-viewer, .photo-meta")) return;
      // The layers under this one listen for Escape too.
      event.stopImmediatePropagation();
      close();
    };
    document.addEventListener("keydown", onKey, true);
    return () => document.removeEventListener("keydown", onKey, true);
  }, []);

  useEffect(() => (layer.current ? keepFocusIn(layer.current) : undefined), []);
  return layer;
}
