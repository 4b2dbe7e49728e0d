import { hapticTap, loadHaptics } from "../../native/hapticTap";
import { isNativeApp } from "../../native/platform";
import { installTapDetector } from "./tapDetector";

/** Every control of the app gives a short pulse when it is tapped, without code of its own. */
export function installTapHaptics(): void {
  installTapDetector(hapticTap);
  if (isNativeApp()) loadHaptics().catch(() => {});
}
