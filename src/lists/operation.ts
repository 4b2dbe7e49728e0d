import { dropPhotos } from "../photos/photoCleanup";
import { appStateAtom, appStore } from "../state/appState";
import { findList } from "../state/listModel/listRecords";
import { showToast } from "../state/toast";
import type { AppState, ShoppingList } from "../state/types";
import { applyChange, type StateChange } from "../sync/pendingChanges";
import type { SyncOp } from "../sync/syncOp";

/** Why an operation left everything as it was. */
export type Refusal = "inTrash" | "locked" | "missing";

/** What an operation tells its caller: that it was done, with what it has to say, or why not. */
export type Result<Answer extends object = object> =
  ({ ok: true } & Answer) | { ok: false; refusal: Refusal };

const guardTexts: Partial<Record<Refusal, string>> = {
  inTrash: "Košík je v koši — nejdřív ho vrať",
  locked: "Košík je zamčený",
};

/** A change by the rules of the lists. */
export interface ListChange extends StateChange {
  /** Pictures that go with the removed records, and the warning when they can't be deleted. */
  photos?: { ids: readonly string[]; warning: string };
}

type Answer<Change> = Omit<Change, keyof ListChange>;

/** Runs a rule on the tree of this moment, with one write; a guard's refusal reaches the user. */
export function perform<Change extends ListChange>(
  rule: (state: AppState) => Change | Refusal,
): Result<Answer<Change>> {
  const outcome = rule(appStore.get(appStateAtom));
  if (typeof outcome === "string") {
    const text = guardTexts[outcome];
    if (text) showToast(text);
    return { ok: false, refusal: outcome };
  }
  const { state, ops, photos, ...answer } = outcome;
  applyListChange({ state, ops, photos });
  return { ok: true, ...answer };
}

export function applyListChange({ photos, ...change }: ListChange): void {
  applyChange(change);
  if (photos) dropPhotos(photos.ids, photos.warning);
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
