import { launchLink } from "../../../native/launchLink";
import { isNativeApp } from "../../../native/platform";
import { keepListLink, restorePendingLinks } from "../../../sharing/pendingLinks";

/** Before the first render: restores the native app's pending links, and adds the one that opened it. */
export async function captureLaunchShareToken(): Promise<void> {
  if (!isNativeApp()) return;
  try {
    restorePendingLinks();
    const link = await launchLink();
    if (link) keepListLink(link);
  } catch {
    // `useAppLifecycle` reads the link again.
  }
}
