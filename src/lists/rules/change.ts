import { findList } from "../../state/listModel/listRecords";
import type { AppState, ShoppingList } from "../../state/types";
import type { StateChange } from "../../sync/pendingChanges";
import type { SyncOp } from "../../sync/syncOp";

/** Why an operation changed nothing. */
export type Refusal = "inTrash" | "locked" | "missing" | "noList";

/** The result of a list rule. */
export interface ListChange extends StateChange {
  /** Photos of removed records to delete, and the warning to log if that fails. */
  photos?: { ids: readonly string[]; warning: string };
}

type Step = (state: AppState) => StateChange | Refusal;

/** Chains several steps into one change. Refused steps are skipped. */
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

/** A lock protects the content. Nobody has to keep what somebody else shares. */
export const isRemovable = ({ locked, sharedBy }: Pick<ShoppingList, "locked" | "sharedBy">) =>
  !locked || Boolean(sharedBy);

/** The list, unless it is in the trash. */
export function listOutsideTrash(state: AppState, id: string): ShoppingList | Refusal {
  const list = findList(state, id);
  if (!list) return "noList";
  return state.trash.includes(list) ? "inTrash" : list;
}

/** The list, unless it is in the trash or locked. */
export function editableList(state: AppState, id: string): ShoppingList | Refusal {
  const list = listOutsideTrash(state, id);
  return typeof list !== "string" && list.locked ? "locked" : list;
}
