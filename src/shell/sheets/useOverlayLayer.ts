import { useEffect, useRef } from "react";
import type { Overlay } from "./overlayStack";
import { keepFocusIn } from "./sheetFocus";
import { useOverlayBackClose } from "./useOverlayBackClose";

/** Makes the ref's element a modal layer: it traps the focus and handles Back and Escape. */
export function useOverlayLayer(
  onClose: () => void,
  refusesNavigation?: Overlay["refusesNavigation"],
) {
  useOverlayBackClose(onClose, { refusesNavigation, closeOnEscape: true });
  const layer = useRef<HTMLDivElement>(null);
  useEffect(() => (layer.current ? keepFocusIn(layer.current) : undefined), []);
  return layer;
}
