import { dropPhotos } from "../photos/photoCleanup";
import { appStateAtom, appStore } from "../state/appState";
import { showToast } from "../state/toast";
import type { AppState } from "../state/types";
import { applyChange } from "../sync/pendingChanges";
import type { ListChange, Refusal } from "./rules/change";

/** What an operation tells its caller: that it was done, with what it has to say, or why not. */
export type Result<Answer extends object = object> =
  ({ ok: true } & Answer) | { ok: false; refusal: Refusal };

const guardTexts: Partial<Record<Refusal, string>> = {
  inTrash: "Košík je v koši — nejdřív ho vrať",
  locked: "Košík je zamčený",
};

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
