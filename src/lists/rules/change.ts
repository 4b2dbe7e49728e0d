import { findList } from "../../state/listModel/listRecords";
import type { AppState, ShoppingList } from "../../state/types";
import type { StateChange } from "../../sync/pendingChanges";
import type { SyncOp } from "../../sync/syncOp";

/** Why an operation left everything as it was. */
export type Refusal = "inTrash" | "locked" | "missing";

/** A change by the rules of the lists. */
export interface ListChange extends StateChange {
  /** Pictures that go with the removed records, and the warning when they can't be deleted. */
  photos?: { ids: readonly string[]; warning: string };
}

type Step = (state: AppState) => StateChange | Refusal;

/** One change out of several, each made on what the last one left. Refused steps are passed over. */
export function inSequence(state: AppState, steps: readonly Step[]): StateChange {
  let left = state;
  const ops: SyncOp[] = [];
  for (const step of steps) {
    const change = step(left);
    if (typeof change === "string") continue;
    left = change.state;
    ops.push(...(change.ops ?? []));
  }
  return { state: left, ops };
}

/** The list, unless it is in the trash. */
export function listOutsideTrash(state: AppState, id: string): ShoppingList | Refusal {
  const list = findList(state, id);
  if (!list) return "missing";
  return state.trash.includes(list) ? "inTrash" : list;
}

/** The list, unless it is in the trash or locked. */
export function editableList(state: AppState, id: string): ShoppingList | Refusal {
  const list = listOutsideTrash(state, id);
  return typeof list !== "string" && list.locked ? "locked" : list;
}
