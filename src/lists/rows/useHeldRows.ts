import { useCallback, useEffect, useEffectEvent, useState } from "react";
import { flushSync } from "react-dom";
import type { TreeRow } from "../../utils/rowTree";
import { toggled } from "../../utils/toggled";
import { nextOpenRow } from "./nextOpenRow";

/** How long a ticked row stays in place, so that a mistaken tap is easy to undo. */
const doneMoveDelayMs = 1000;

const none: ReadonlySet<string> = new Set();

interface HeldRowsOptions {
  /** Set during a drag, when rows must not move. */
  paused: boolean;
  onRelease: (ids: readonly string[]) => void;
}

/** Keeps just-ticked rows in place. They all move together once the taps stop. */
export function useHeldRows({ paused, onRelease }: HeldRowsOptions) {
  const [heldToggleIds, setHeldToggleIds] = useState(none);

  const release = useEffectEvent(() => {
    onRelease([...heldToggleIds]);
    const next = nextOpenRow();
    flushSync(() => setHeldToggleIds(none));
    if (document.activeElement === document.body) next?.focus();
  });
  useEffect(() => {
    if (!heldToggleIds.size || paused) return;
    const timer = setTimeout(() => release(), doneMoveDelayMs);
    return () => clearTimeout(timer);
  }, [heldToggleIds, paused]);

  /** A row that is ticked and unticked again never moves. */
  const hold = useCallback((id: string) => setHeldToggleIds((ids) => toggled(ids, id)), []);
  return { heldToggleIds, hold };
}

/** Whether a row is sorted among the ticked ones. A held row counts with its previous state. */
export function standsAsDone(row: TreeRow, heldToggleIds: ReadonlySet<string>): boolean {
  return Boolean(row.checked) !== heldToggleIds.has(row.id);
}
