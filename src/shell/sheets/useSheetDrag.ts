import { useEffect, useEffectEvent, useState } from "react";
import { attachSheetDrag, type DragState, type SheetDragOptions } from "./sheetDrag";

interface SheetDrag extends DragState {
  /** Resets the drag offset. */
  reset: () => void;
  /** Attach to the element that can be dragged. */
  ref: (root: HTMLElement | null) => void;
}

const atRest: DragState = { dragY: 0, closing: false };

/** Drag-to-close for a bottom sheet. Also scrolls its content by touch. */
export function useSheetDrag(
  close: () => void,
  { enabled = true, ...options }: SheetDragOptions & { enabled?: boolean } = {},
): SheetDrag {
  const [root, ref] = useState<HTMLElement | null>(null);
  const [state, setState] = useState(atRest);
  const [resets, setResets] = useState(0);
  const owner = useEffectEvent(() => ({ close, ...options }));

  useEffect(() => {
    root?.setAttribute("data-sheet-drag-root", "");
    return () => root?.removeAttribute("data-sheet-drag-root");
  }, [root]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a reset reattaches the listeners
  useEffect(() => {
    if (!enabled || !root) return;
    return attachSheetDrag(root, () => owner(), setState);
  }, [enabled, root, resets]);

  return { ...(enabled ? state : atRest), reset: () => setResets((count) => count + 1), ref };
}
