import type { AppState } from "../state/types";
import type { SyncOp } from "./syncOp";

/** A hub event as a change of the tree. Applying it twice does no harm. */
export type LiveChange = (state: AppState, queue: readonly SyncOp[]) => AppState;

/** What happens while a fetch is under way, and may therefore be missing from its reply. */
export interface FetchJournal {
  sent: SyncOp[];
  liveChanges: LiveChange[];
}

let journal: FetchJournal | null = null;

/** There is one fetch at a time. */
export function openJournal(): FetchJournal {
  journal = { sent: [], liveChanges: [] };
  return journal;
}

export function closeJournal(): void {
  journal = null;
}

export function noteSent(op: SyncOp): void {
  journal?.sent.push(op);
}

export function noteLiveChange(change: LiveChange): void {
  journal?.liveChanges.push(change);
}
