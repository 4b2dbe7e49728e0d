import { appUpdateCan, askAppUpdate } from "../../native/appUpdate";
import { isNativeAndroid } from "../../native/platform";
import { DeadlineError } from "../../utils/deadline";
import { updateLog } from "./updateLog";
import type { UpdateChannel } from "./updateOffers";

const timeoutMs = 3000;
const pausesMs = [0, 500, 1500, 4000, 8000];

/** The installed app's update channel; null outside the Android app. */
export async function detectUpdateChannel(): Promise<UpdateChannel | null> {
  if (!isNativeAndroid()) {
    updateLog("channel: not native android");
    return null;
  }
  return askChannel().catch(assumeSideload);
}

/** Retries on timeouts, because the plugin can be slow at a cold start. */
export async function waitForUpdateChannel(): Promise<UpdateChannel | null> {
  if (!isNativeAndroid()) {
    updateLog("wait: not supported on this platform");
    return null;
  }
  for (const [index, pause] of pausesMs.entries()) {
    await new Promise((resolve) => setTimeout(resolve, pause));
    const isLast = index === pausesMs.length - 1;
    const channel = await askChannel().catch((error: unknown) =>
      error instanceof DeadlineError && !isLast ? null : assumeSideload(error),
    );
    updateLog(`wait attempt ${index + 1}/${pausesMs.length} →`, channel);
    if (channel) return channel;
  }
  return null;
}

async function askChannel(): Promise<UpdateChannel> {
  if (appUpdateCan("isPlayUpdateEnabled")) {
    const { enabled } = await askAppUpdate("isPlayUpdateEnabled", timeoutMs);
    if (enabled) {
      updateLog("channel → play");
      return "play";
    }
  }
  const { channel, enabled } = await askAppUpdate("isEnabled", timeoutMs);
  if (channel === "play" || enabled === false) {
    updateLog("channel → play (via isEnabled)");
    return "play";
  }
  updateLog("channel → sideload");
  return "sideload";
}

function assumeSideload(error: unknown): UpdateChannel {
  updateLog("channel failed, assuming sideload:", error);
  return "sideload";
}
