import { appStore } from "../../state/appState";
import { prefsAtom, voiceAtom } from "../../state/prefs";
import { normalizeSpeechLanguage } from "../speechLanguages";

/** Whether the user lets recordings leave the device. */
export function maySendAudio(): boolean {
  return appStore.get(voiceAtom).transcription === "llm" && !appStore.get(prefsAtom).localVoiceOnly;
}

export const dictationLanguage = () => normalizeSpeechLanguage(appStore.get(voiceAtom).language);
