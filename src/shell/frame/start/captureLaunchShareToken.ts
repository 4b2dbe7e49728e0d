import { launchLink } from "../../../native/launchLink";
import { isNativeApp } from "../../../native/platform";
import { keepListLink } from "../../../sharing/pendingLinks";

/** Stores the share token of the link that launched the native app, before the first render. */
export async function captureLaunchShareToken(): Promise<void> {
  if (!isNativeApp()) return;
  try {
    const link = await launchLink();
    if (link) keepListLink(link);
  } catch {
    // `useAppLifecycle` reads the link again.
  }
}
