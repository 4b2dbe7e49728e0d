import { launchLink } from "../../../native/launchLink";
import { isNativeApp } from "../../../native/platform";
import { keepListLink } from "../../../sharing/pendingLinks";

/** Makes a shared list that launched the phone's app known before the first draw. */
export async function captureLaunchShareToken(): Promise<void> {
  if (!isNativeApp()) return;
  try {
    const link = await launchLink();
    if (link) keepListLink(link);
  } catch {
    // The shell's lifecycle reads the link again.
  }
}
