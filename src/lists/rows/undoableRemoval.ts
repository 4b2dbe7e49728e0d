import { currentState } from "../../state/appState";
import { showToast } from "../../state/toast";
import type { AppState } from "../../state/types";
import { onStateChange } from "../../state/useAppState";

/** How long an undo is offered. */
export const rowUndoMs = 5000;

/** The toast may be rendered late. */
const commitMs = rowUndoMs + 1000;

/** Another tab may still be offering to undo its own removal. */
const otherTabMs = commitMs + 1000;

/** Offers to undo the removal of rows that were just hidden. Exactly one of the callbacks runs. */
export function offerUndo(text: string, { undo, commit }: Record<"undo" | "commit", () => void>) {
  let isPending = true;
  const settleBy = (settle: () => void) => () => {
    if (!isPending) return;
    isPending = false;
    clearTimeout(timer);
    settle();
  };
  const timer = setTimeout(settleBy(commit), commitMs);
  showToast(text, { duration: rowUndoMs, action: { label: "Vrátit", onClick: settleBy(undo) } });
}

interface Sweep {
  /** Commits the removals made before that time. */
  dropHiddenBefore: (time: number) => void;
  hasHiddenRows: (state: AppState) => boolean;
}

/** Commits removals whose page was closed within the undo window. Returns the cleanup. */
export function sweepLeftovers({ dropHiddenBefore, hasHiddenRows }: Sweep): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;

  function sweep(): void {
    timer = undefined;
    dropHiddenBefore(Date.now() - otherTabMs);
    if (hasHiddenRows(currentState())) schedule();
  }

  function schedule(): void {
    timer ??= setTimeout(sweep, otherTabMs);
  }

  const unsubscribe = onStateChange(schedule);
  sweep();
  return () => {
    unsubscribe();
    clearTimeout(timer);
  };
}
