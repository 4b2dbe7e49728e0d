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
  const [heldIds, setHeldIds] = useState(none);

  const release = useEffectEvent(() => {
    onRelease([...heldIds]);
    const next = nextOpenRow();
    flushSync(() => setHeldIds(none));
    if (document.activeElement === document.body) next?.focus();
  });
  useEffect(() => {
    if (!heldIds.size || paused) return;
    const timer = setTimeout(() => release(), doneMoveDelayMs);
    return () => clearTimeout(timer);
  }, [heldIds, paused]);

  /** A row that is ticked and unticked again never moves. */
  const hold = useCallback((id: string) => setHeldIds((ids) => toggled(ids, id)), []);
  return { heldIds, hold };
}

/** Whether a row is sorted among the ticked ones. A held row counts with its previous state. */
export function standsAsDone(row: TreeRow, heldIds: ReadonlySet<string>): boolean {
  return Boolean(row.checked) !== heldIds.has(row.id);
}
