import { useEffect } from "react";
import { setHapticOptions } from "../../native/hapticTap";
import { appStore } from "../../state/appState";
import { prefsAtom } from "../../state/prefs";

/** Taps feel as the user has chosen. Draws nothing, so a change redraws nothing. */
export function useHapticPrefs(): void {
  useEffect(() => {
    applyPrefs();
    return appStore.sub(prefsAtom, applyPrefs);
  }, []);
}

function applyPrefs(): void {
  const { hapticStyle, hapticMs, hapticAmplitude } = appStore.get(prefsAtom);
  setHapticOptions({ style: hapticStyle, duration: hapticMs, amplitude: hapticAmplitude });
}
