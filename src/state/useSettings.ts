import { useAtom } from "jotai";
import { prefsAtom, voiceAtom } from "./prefs";

/** The preferences and voice settings with their setters, which take a patch. */
export function useSettings() {
  const [prefs, setPrefs] = useAtom(prefsAtom);
  const [voice, setVoice] = useAtom(voiceAtom);
  return { prefs, voice, setPrefs, setVoice };
}
