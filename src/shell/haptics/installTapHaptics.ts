import { hapticTap, loadHaptics } from "../../native/hapticTap";
import { isNativeApp } from "../../native/platform";
import { installTapDetector } from "./tapDetector";

/** Gives every control haptic feedback through one document-level listener. */
export function installTapHaptics(): void {
  installTapDetector(hapticTap);
  if (isNativeApp()) loadHaptics().catch(() => {});
}
