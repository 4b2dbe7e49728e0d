import { useEffect } from "react";
import { setHapticOptions } from "../../native/hapticTap";
import { appStore } from "../../state/appState";
import { prefsAtom } from "../../state/prefs";

/**
 * Applies the haptic preferences. Subscribes to the store directly, to avoid re-rendering the
 * shell.
 */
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
