import { useAtomValue } from "jotai";
import { useEffect, useEffectEvent, useState } from "react";
import { prefsAtom } from "../../state/prefs";
import type { TreeRow } from "../../utils/rowTree";
import { toggled } from "../../utils/toggled";

/** How long a ticked row stays in place, so that a mistaken tap is easy to undo. */
const doneMoveDelayMs = 1000;

const none: ReadonlySet<string> = new Set();

interface HeldRowsOptions {
  /** All rows of the board. Needs a stable identity. */
  rows: readonly TreeRow[];
  /** Set during a drag, when rows must not move. */
  paused: boolean;
  onRelease: (ids: readonly string[]) => void;
}

/**
 * Keeps just-ticked rows in place, also those that somebody else ticks. They all move together once
 * the taps stop, so that no tap hits another row than the one aimed at.
 */
export function useHeldRows({ rows, paused, onRelease }: HeldRowsOptions) {
  const { doneToBottom, doneToBottomDelay } = useAtomValue(prefsAtom);
  const [heldToggleIds, setHeldToggleIds] = useState(none);
  const [seenRows, setSeenRows] = useState(rows);
  const [tappedId, setTappedId] = useState<string | null>(null);
  // Not in an effect, which would render the rows at their new places first.
  if (rows !== seenRows) {
    setSeenRows(rows);
    setTappedId(null);
    const changedIds = toggledBetween(seenRows, rows).filter(
      (id) => tappedId === null || id === tappedId || heldToggleIds.has(id),
    );
    if (doneToBottom && doneToBottomDelay)
      setHeldToggleIds(changedIds.reduce(toggled, heldToggleIds));
  }

  const release = useEffectEvent(() => {
    if (isAddingSubItem() || heldToggleIds.has(keyboardRowId())) return;
    onRelease([...heldToggleIds]);
    setHeldToggleIds(none);
  });
  useEffect(() => {
    if (!heldToggleIds.size || paused) return;
    let timer: ReturnType<typeof setInterval>;
    const wait = () => {
      clearInterval(timer);
      timer = setInterval(() => release(), doneMoveDelayMs);
    };
    wait();
    // A touch may become the next tap, and must still find its row.
    document.addEventListener("pointerdown", wait);
    return () => {
      clearInterval(timer);
      document.removeEventListener("pointerdown", wait);
    };
  }, [heldToggleIds, paused]);

  /**
   * Call it with the user's own taps, in the event that changes the rows. A row that is ticked and
   * unticked again never moves; a parent that is ticked with its last child moves at once.
   */
  return { heldToggleIds, hold: setTappedId };
}

/** A parent that moves takes its field along, which unmounts it with what has been typed. */
const isAddingSubItem = () => document.querySelector(".page-current form.sub-add") !== null;

/** Space must not tick another row after a ticked one has moved. */
function keyboardRowId(): string {
  const focused = document.querySelector(":focus-visible");
  return focused?.closest<HTMLElement>("[data-item-id]")?.dataset.itemId ?? "";
}

function toggledBetween(before: readonly TreeRow[], after: readonly TreeRow[]): string[] {
  const checks = new Map(before.map(({ id, checked }) => [id, Boolean(checked)]));
  return after.filter(({ id, checked }) => checks.get(id) === !checked).map(({ id }) => id);
}

/** Whether a row is sorted among the ticked ones. A held row counts with its previous state. */
export function standsAsDone(row: TreeRow, heldToggleIds: ReadonlySet<string>): boolean {
  return Boolean(row.checked) !== heldToggleIds.has(row.id);
}
