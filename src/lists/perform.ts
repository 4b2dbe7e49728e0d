import { dropPhotos } from "../photos/photoCleanup";
import { currentState } from "../state/appState";
import { showToast } from "../state/toast";
import type { AppState } from "../state/types";
import { applyChange } from "../sync/pendingChanges";
import type { ListChange, Refusal } from "./rules/change";

/** The outcome of an operation: success with its return values, or the reason for refusal. */
export type Result<Answer extends object = object> =
  ({ ok: true } & Answer) | { ok: false; refusal: Refusal };

type Answer<Change> = Omit<Change, keyof ListChange>;

/** Creates the rule runners for one kind of record, given the toast for each refusal. */
export function performer(guardTexts: Partial<Record<Refusal, string>>) {
  /** Runs a rule on the current state, with one write. */
  function perform<Change extends ListChange>(
    rule: (state: AppState) => Change | Refusal,
  ): Result<Answer<Change>> {
    const outcome = rule(currentState());
    if (typeof outcome === "string") {
      const text = guardTexts[outcome];
      if (text) showToast(text);
      return { ok: false, refusal: outcome };
    }
    const { state, ops, photos, ...answer } = outcome;
    applyListChange({ state, ops, photos });
    return { ok: true, ...answer };
  }

  /** Wraps a rule as an operation that a screen can call. */
  function operation<Args extends unknown[], Change extends ListChange>(
    rule: (state: AppState, ...args: Args) => Change | Refusal,
  ) {
    return (...args: Args) => perform((state) => rule(state, ...args));
  }

  return { perform, operation };
}

export const listRefusalTexts: Partial<Record<Refusal, string>> = {
  inTrash: "Košík je v koši — nejdřív ho vrať",
  locked: "Košík je zamčený",
  noList: "Seznam nenalezen",
};

export const { perform, operation } = performer(listRefusalTexts);

export function applyListChange({ photos, ...change }: ListChange): void {
  applyChange(change);
  if (photos) dropPhotos(photos.ids, photos.warning);
}
