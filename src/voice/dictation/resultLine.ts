import { atom } from "jotai";
import { appStore } from "../../state/appState";
import { queueToast } from "../../state/toast";
import { countedItems } from "../voiceTexts";
import type { DictationDiffResult } from "./dictationDiff";

export interface ResultLine {
  text: string;
  /** The dishes, on a second line. */
  detail?: string;
  /** Without it the line is an error, which stays until it is tapped away. */
  hideAfterMs?: number;
}

export const resultLineAtom = atom<ResultLine | null>(null);

const errorToastMs = 6000;

let buttonCount = 0;
let hideTimer: ReturnType<typeof setTimeout> | undefined;

/** Registers a mounted voice button, which can show results. Returns the cleanup. */
export function registerVoiceButton(): () => void {
  buttonCount++;
  return () => {
    if (--buttonCount === 0) clearResultLine();
  };
}

export function clearResultLine(): void {
  clearTimeout(hideTimer);
  appStore.set(resultLineAtom, null);
}

/** Shows the line above the voice button, or as a toast on a page without one. */
export function showResultLine(line: ResultLine): void {
  if (!buttonCount) {
    showResultToast(line);
    return;
  }
  clearTimeout(hideTimer);
  appStore.set(resultLineAtom, line);
  if (line.hideAfterMs) hideTimer = setTimeout(clearResultLine, line.hideAfterMs);
}

/** Comes after the toast that is on the screen, which may offer to undo a dictated removal. */
export function showResultToast({ text, hideAfterMs }: ResultLine): void {
  queueToast(text, { duration: hideAfterMs ? undefined : errorToastMs });
}

/** Null when the dictation named nothing that is on the list now. */
export function dictationSummaryText({ added, updated, unchanged }: DictationDiffResult) {
  if (added || updated) {
    const verb = updated === 1 ? "upravena" : updated <= 4 ? "upraveny" : "upraveno";
    const parts = [
      added && `přidáno ${countedItems(added)}`,
      updated && `${verb} ${countedItems(updated)}`,
    ];
    return `✓ Hotovo · ${parts.filter(Boolean).join(", ")}`;
  }
  const count = unchanged.length;
  if (count === 1) return `✓ „${unchanged[0]}" v košíku už je`;
  return count ? `✓ ${countedItems(count)} v košíku už ${count <= 4 ? "jsou" : "je"}` : null;
}
