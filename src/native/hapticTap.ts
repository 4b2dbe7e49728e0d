import { isNativeApp } from "./platform";

interface HapticOptions {
  style: string;
  /** In milliseconds. */
  duration: number;
  amplitude: number;
}

interface HapticsTapPlugin {
  tap(options: Partial<HapticOptions>): Promise<void>;
}

const hapticThrottleMs = 45;
const defaultVibrateMs = 12;

let hapticOptions: Partial<HapticOptions> = {};
let lastPulseAt = Number.NEGATIVE_INFINITY;
let plugin: HapticsTapPlugin | undefined;

export function setHapticOptions(options: HapticOptions): void {
  hapticOptions = options;
}

/** Never rejects, not even on a device without haptics. */
export async function hapticTap(): Promise<void> {
  const now = performance.now();
  if (now - lastPulseAt < hapticThrottleMs) return;
  lastPulseAt = now;
  try {
    if (isNativeApp()) {
      if (!plugin) await loadHaptics();
      await plugin?.tap(hapticOptions);
    } else {
      navigator.vibrate?.(hapticOptions.duration ?? defaultVibrateMs);
    }
  } catch {
    // Haptics are optional.
  }
}

/** Called at boot, so that the first tap doesn't wait for the plugin. */
export async function loadHaptics(): Promise<void> {
  const { registerPlugin } = await import("@capacitor/core");
  plugin ??= registerPlugin<HapticsTapPlugin>("HapticsTap");
}
