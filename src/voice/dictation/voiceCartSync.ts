import { atom } from "jotai";
import { listOperations } from "../../lists/listOperations";
import { perform } from "../../lists/perform";
import { appStore, currentState } from "../../state/appState";
import type { ParsedCartItem } from "../../state/dictationPreview";
import { liveItems } from "../../state/listModel/itemTree";
import { findList } from "../../state/listModel/listRecords";
import type { ParseCartResult } from "../../sync/calls/dictation";
import { isEmptyDictation, type VoiceIntakeResult } from "../recording/useVoiceIntake";
import { emptyDictationText, requestErrorText, voiceIssueText } from "../voiceTexts";
import { applyDictationDiff, type DictationDiffResult } from "./dictationDiff";
import { autoNameList } from "./newList";
import { parseCartText } from "./parseCartText";

/* Brings a list in line with what was dictated for it. Syncing with the server is left to src/sync. */

/** Status of the latest list dictation. Shown under the transcript of the next one. */
export const dictationStatusAtom = atom<string | null>(null);

export interface DictationTarget {
  listId: string | null;
  /**
   * Without a list that the user chose: returns the one to fill, and makes it if need be. Called
   * only once there is something to add.
   */
  ensureList?: (title: string) => string | null;
}

/** A dictation that was read and not yet applied. */
export type PendingDictation = ParseCartResult & DictationTarget;

export type ListOutcome =
  | { kind: "failure"; text: string }
  | ({ kind: "items"; status: string } & DictationDiffResult)
  /** A toast already shows the outcome: the list's refusal, or the undo of a removal. */
  | { kind: "toasted" };

const nothingAddedText = "🤷 nic se nepřidalo";
const noListText = "⚠️ Nepodařilo se připravit košík pro položky.";

let isProcessing = false;

/** Reads a dictation and applies it to its list. One with dishes comes back for the user to confirm. */
export async function finalize(
  intake: VoiceIntakeResult,
  target: DictationTarget,
  progressId: string,
): Promise<ListOutcome | { kind: "dishes"; pending: PendingDictation }> {
  if (isProcessing) return failure("⚠️ Předchozí diktát se ještě zpracovává — zkus to za chvíli.");
  if (isEmptyDictation(intake)) return failure(`⚠️ ${voiceIssueText(intake)}`);
  isProcessing = true;
  appStore.set(dictationStatusAtom, "🤖 zpracovávám…");
  try {
    const list = findList(currentState(), target.listId);
    const existingItems = liveItems(list?.items).map(({ name }) => name);
    const { deviceText, audio } = intake;
    const parsed = await parseCartText(deviceText, { existingItems, audio, progressId });
    const pending = { ...parsed, ...target };
    if (!hasEffect(pending)) return nothing(`🤷 ${emptyDictationText(intake.audioIssue)}`);
    if (!parsed.recipes.length || !parsed.items.length) return apply(pending);
    appStore.set(dictationStatusAtom, "🧾 rozpis surovin — potvrď, co přidat");
    return { kind: "dishes", pending };
  } catch (error) {
    console.warn("[useVoiceCartSync] parse failed", error);
    return failure(`⚠️ ${requestErrorText(error)}`);
  } finally {
    isProcessing = false;
  }
}

/** Applies the confirmed items. The dictation's removals hold even without any. */
export function commitPending(pending: PendingDictation, items: ParsedCartItem[]): ListOutcome {
  const confirmed = { ...pending, items };
  return hasEffect(confirmed) ? apply(confirmed) : nothing(nothingAddedText);
}

const hasEffect = ({ items, removed, listId }: PendingDictation) =>
  items.length > 0 || (removed.length > 0 && listId !== null);

function apply(dictation: PendingDictation): ListOutcome {
  const { items, ensureList, title } = dictation;
  const listId = items.length && ensureList ? ensureList(title) : dictation.listId;
  if (!listId) return failure(noListText);
  const result = perform((state) => applyDictationDiff(state, listId, dictation));
  if (!result.ok) return result.refusal === "noList" ? failure(noListText) : toasted();

  const { added, updated, unchanged, removedIds } = result;
  if (removedIds.length) listOperations.removeItemsWithUndo(listId, removedIds);
  autoNameList(listId, "useVoiceCartSync");
  if (removedIds.length && !added && !updated && !unchanged.length) return toasted();
  const status = syncResultSummary(result);
  appStore.set(dictationStatusAtom, status);
  return { kind: "items", status, added, updated, unchanged };
}

function syncResultSummary({ added, updated, unchanged }: DictationDiffResult): string {
  if (added) return `🧺 přidáno ${added}`;
  if (updated) return `✏️ upraveno ${updated}`;
  return unchanged.length ? "✓ už v košíku" : nothingAddedText;
}

function failure(text: string): ListOutcome {
  appStore.set(dictationStatusAtom, text);
  return { kind: "failure", text };
}

function nothing(status: string): ListOutcome {
  appStore.set(dictationStatusAtom, status);
  return { kind: "items", status, added: 0, updated: 0, unchanged: [] };
}

function toasted(): ListOutcome {
  appStore.set(dictationStatusAtom, null);
  return { kind: "toasted" };
}
