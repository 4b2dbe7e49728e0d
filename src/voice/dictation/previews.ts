/*
 * Queues the sheets in which the user confirms dictated dishes or places, and applies the answer.
 * Each request waits as a function that opens its sheet, and the next one runs only while nobody
 * is recording and no other sheet is open. An answer closes its sheet, schedules the next one and
 * then writes to the list or the map. The queue, the dictation on show and the number of holds
 * live in the module, so they do not depend on a mounted component.
 */
import { useEffect } from "react";
import { defaultMapSymbol } from "../../catalogue/mapSymbols";
import { mapPlaceOperations } from "../../map/useMapPlaces";
import { appStore } from "../../state/appState";
import {
  hasDictationPreviewAtom,
  itemsPreviewAtom,
  type ParsedCartItem,
  placesPreviewAtom,
  type ResolvedMapPlace,
} from "../../state/dictationPreview";
import { queueToast } from "../../state/toast";
import { counted } from "../../utils/counted";
import { isPoint } from "../../utils/geo";
import { type DishServings, dishesSummary, withServings } from "./dishes";
import { saveDishesAction } from "./dishOffer";
import { clearResultLine, dictationSummaryText, showResultLine } from "./resultLine";
import { commitPending, type PendingDictation } from "./voiceCartSync";

/* Dishes and places wait for the user's confirmation, one sheet after the other. */

/** Long enough that the second tap of a double tap does not answer the next sheet. */
const betweenSheetsMs = 500;

let waiting: (() => void)[] = [];
/**
 * Set when the sheet opens and not when it is queued, so an answer is matched to the dishes on the
 * screen.
 */
let shownDictation: PendingDictation | null = null;
/**
 * A count and not a flag, because holds can overlap: one recording may still be stopping when the
 * next begins.
 */
let recordingCount = 0;

export const isRecording = () => recordingCount > 0;

/** Keeps the sheets closed until the returned function is called: they would cover a stop button. */
export function holdPreviews(): () => void {
  recordingCount++;
  // Call this exactly once for each hold; a second call would release somebody else's.
  return () => {
    recordingCount--;
    showNextSoon();
  };
}

export function useHoldPreviews(recording: boolean): void {
  // The release doubles as the effect's cleanup, so unmounting during a recording also lets the
  // sheets open again.
  useEffect(() => (recording ? holdPreviews() : undefined), [recording]);
}

function showNext(): void {
  // Both conditions are checked when the sheet is about to open, so a recording started during the
  // delay keeps it in the queue until that hold is released.
  if (!isRecording() && !appStore.get(hasDictationPreviewAtom)) waiting.shift()?.();
}

function showNextSoon(): void {
  if (waiting.length) setTimeout(showNext, betweenSheetsMs);
}

function queuePreview(open: () => void): void {
  waiting.push(open);
  showNext();
}

export function previewDishes(pending: PendingDictation): void {
  queuePreview(() => {
    shownDictation = pending;
    appStore.set(itemsPreviewAtom, { items: pending.items, recipes: pending.recipes });
  });
}

export function previewPlaces(places: ResolvedMapPlace[]): void {
  queuePreview(() => appStore.set(placesPreviewAtom, { places }));
}

export function dropPreviews(): void {
  waiting = [];
  shownDictation = null;
  appStore.set(itemsPreviewAtom, null);
  appStore.set(placesPreviewAtom, null);
}

export interface ConfirmedDishes {
  items: ParsedCartItem[];
  /** With the servings that the user chose. */
  recipes: DishServings[];
}

/** The answer of the dish preview; nothing when it was cancelled. */
export function commitIngredientsPreview(confirmed?: ConfirmedDishes): void {
  const pending = shownDictation;
  // Cleared before the commit, so a repeated answer finds nothing pending and cannot add the items
  // twice.
  shownDictation = null;
  appStore.set(itemsPreviewAtom, null);
  showNextSoon();
  if (!pending) return;

  // A cancelled preview is committed too, with no confirmed items, and the outcome decides what is
  // shown.
  const outcome = commitPending(pending, confirmed?.items ?? []);
  if (outcome.kind === "failure") showResultLine({ text: outcome.text });
  if (outcome.kind !== "items") return;
  const text = dictationSummaryText(outcome) ?? outcome.status;
  if (!confirmed || !outcome.added) {
    showResultLine({ text, hideAfterMs: 3000 });
    return;
  }
  const summary = dishesSummary(withServings(pending.recipes, confirmed.recipes));
  showResultLine({ text, detail: summary, hideAfterMs: 3500 });
  // The recipes are saved as they were parsed, without the chosen servings: only their servings
  // would change, and no longer match the ingredient amounts.
  const action = saveDishesAction(pending.recipes);
  if (action) queueToast(`🍳 ${summary}`, { action });
}

/** The answer of the place preview; nothing when it was cancelled. */
export function commitPlacesPreview(confirmed?: { places: ResolvedMapPlace[] }): void {
  appStore.set(placesPreviewAtom, null);
  clearResultLine();
  // Scheduled before the early returns, so a cancelled or failed answer does not hold up the
  // queue.
  showNextSoon();
  if (!confirmed) return;

  // Places without valid coordinates are dropped, and the count reported below covers just the
  // ones that were added.
  const places = confirmed.places.filter(isPoint);
  if (!places.length) {
    showResultLine({ text: "Žádné místo se nepodařilo uložit." });
    return;
  }
  for (const { symbol, name, query, address, lat, lng } of places) {
    mapPlaceOperations.addMapPlace({
      symbol: symbol || defaultMapSymbol,
      name: name || query || "Vybrané místo",
      addr: address,
      lat,
      lng,
    });
  }
  const added = counted(places.length, "místo", "místa", "míst");
  showResultLine({ text: `✓ Hotovo · přidáno ${added}`, hideAfterMs: 2200 });
  queueToast(`Na mapu přidáno ${added} ✓`);
}
