import { useEffect, useMemo } from "react";
import { hapticTap } from "../../native/hapticTap";
import { isNativeApp } from "../../native/platform";

const doublePulseGapMs = 70;
const repeatPulseMs = 400;

/** Haptic feedback for events other than a tap on a button. */
export function useHaptics() {
  const haptics = useMemo(() => {
    let repetition: ReturnType<typeof setInterval> | undefined;
    return {
      impact: hapticTap,
      checkImpact: hapticTap,
      dragImpact: hapticTap,
      async doubleImpact() {
        await hapticTap();
        setTimeout(hapticTap, doublePulseGapMs);
      },
      startPulse() {
        if (repetition !== undefined) return;
        hapticTap();
        repetition = setInterval(hapticTap, repeatPulseMs);
      },
      stopPulse() {
        if (repetition === undefined) return;
        clearInterval(repetition);
        repetition = undefined;
        if (!isNativeApp()) navigator.vibrate?.(0);
      },
    };
  }, []);
  useEffect(() => haptics.stopPulse, [haptics]);
  return haptics;
}
