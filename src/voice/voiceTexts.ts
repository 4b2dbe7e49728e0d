import { appStore } from "../state/appState";
import { networkAtom } from "../state/network";
import { apiErrorText } from "../sync/apiErrors";
import { counted } from "../utils/counted";
import type { AudioIssue } from "./recording/streamedRecording";
import type { VoiceIntake, VoiceIntakeResult } from "./recording/useVoiceIntake";

export const dictationDeadlineMs = 95_000;
export const dictationTimeoutMessage =
  "⚠️ Zpracování diktátu se nedočkalo konce — zkus to prosím znovu.";

/** Why a dictation has neither text nor audio. */
export function voiceIssueText({ audioIssue: issue, deviceError }: VoiceIntakeResult): string {
  if (deviceError) return recognizerErrorText(deviceError);
  if (issue === "silent") {
    return "Z mikrofonu nepřišel žádný zvuk — zkontroluj, jestli ho smí appka použít, a zkus to prosím znovu.";
  }
  return issue === "failed"
    ? "Nahrávku se nepodařilo dokončit — zkus to prosím znovu."
    : "Nic jsem nezachytil — zkus to prosím znovu.";
}

/** Why the server read nothing from a dictation. */
export function emptyDictationText(issue: AudioIssue | null): string {
  return issue === "quiet"
    ? "Nahrávka byla sotva slyšet — zkus to prosím znovu a mluv blíž k mikrofonu."
    : "Z diktátu jsem nic nevyčetl — zkus to prosím znovu.";
}

/** A browser's recognizer reports bare codes, which tell a user nothing. */
const recognizerErrorHints = new Map([
  ["not-allowed", "mikrofon je zakázaný, povol ho v nastavení prohlížeče."],
  ["service-not-allowed", "rozpoznávání řeči je v prohlížeči vypnuté."],
  ["audio-capture", "mikrofon se nepodařilo spustit."],
  ["network", "rozpoznávání řeči v prohlížeči potřebuje připojení."],
]);

export const recognizerErrorText = (error: string) =>
  [error, recognizerErrorHints.get(error)].filter(Boolean).join(" — ");

/** The text of a running recording. `whileStreaming` is shown while the server transcribes. */
export function recordingText(intake: VoiceIntake, whileStreaming: string): string {
  if (intake.transcript) return intake.transcript;
  if (!intake.micLive) return "Zapínám mikrofon… ještě nemluv";
  return intake.liveText ? "Naslouchám… začni mluvit" : whileStreaming;
}

export const requestErrorText = (error: unknown) =>
  apiErrorText(error, appStore.get(networkAtom).connected);

export const countedItems = (count: number) => counted(count, "položka", "položky", "položek");

export const recipeCreatedText = (name: string) => `Recept „${name || "Nový recept"}" založen`;

export function recipeExtendedText({ ingredients, steps }: { ingredients: number; steps: number }) {
  const parts = [
    ingredients && counted(ingredients, "ingredience", "ingredience", "ingrediencí"),
    steps && counted(steps, "krok", "kroky", "kroků"),
  ];
  return `Do receptu přidáno: ${parts.filter(Boolean).join(" a ")}`;
}
