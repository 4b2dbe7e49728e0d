import { useEffect, useEffectEvent, useState } from "react";
import { attachSheetDrag, type DragState, type SheetDragOptions } from "./sheetDrag";

interface SheetDrag extends DragState {
  /** Puts the sheet back in its place. */
  reset: () => void;
  /** Goes to the element that the finger pulls at. */
  ref: (root: HTMLElement | null) => void;
}

const atRest: DragState = { dragY: 0, closing: false };

/** Lets a bottom sheet be pulled down to close it, and scrolls its content under the finger. */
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

  // biome-ignore lint/correctness/useExhaustiveDependencies: a reset starts anew
  useEffect(() => {
    if (!enabled || !root) return;
    return attachSheetDrag(root, () => owner(), setState);
  }, [enabled, root, resets]);

  return { ...(enabled ? state : atRest), reset: () => setResets((count) => count + 1), ref };
}
