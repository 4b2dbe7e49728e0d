import { useCallback, useEffect, useEffectEvent, useState } from "react";
import { flushSync } from "react-dom";
import type { TreeRow } from "../../utils/rowTree";
import { toggled } from "../../utils/toggled";
import { nextOpenRow } from "./nextOpenRow";

/** How long a ticked row stays where it is, so that a slip of the thumb is easily taken back. */
const doneMoveDelayMs = 1000;

const none: ReadonlySet<string> = new Set();

interface HeldRowsOptions {
  /** While a drag runs nothing may move by itself. */
  paused: boolean;
  onRelease: (ids: readonly string[]) => void;
}

/** Rows that still stand at their old places. They all leave together after the last tap. */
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

/** Whether a row stands among the ticked ones. */
export function standsAsDone(row: TreeRow, heldIds: ReadonlySet<string>): boolean {
  return Boolean(row.checked) !== heldIds.has(row.id);
}
