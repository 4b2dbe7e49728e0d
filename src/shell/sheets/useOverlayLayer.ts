import { useEffect, useEffectEvent, useRef } from "react";
import { keepFocusIn } from "./sheetFocus";
import { useOverlayBackClose } from "./useOverlayBackClose";

/** Makes the element that gets the ref a modal layer: it holds the focus and takes Back and Escape. */
export function useOverlayLayer(onClose: () => void) {
  useOverlayBackClose(onClose);

  const layer = useRef<HTMLDivElement>(null);
  const close = useEffectEvent(onClose);
  useEffect(() => {
    const onKey = (event: KeyboardEvent) => {
      // Another sheet over this one has made it inert.
      if (event.key !== "Escape" || layer.current?.inert) return;
      // An open photo has an Escape of its own.
      if (document.querySelector(".photo-viewer, .photo-meta")) return;
      // What lies under this sheet listens too.
      event.stopImmediatePropagation();
      close();
    };
    document.addEventListener("keydown", onKey, true);
    return () => document.removeEventListener("keydown", onKey, true);
  }, []);

  useEffect(() => (layer.current ? keepFocusIn(layer.current) : undefined), []);
  return layer;
}
