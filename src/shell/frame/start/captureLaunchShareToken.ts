import { launchLink } from "../../../native/launchLink";
import { isNativeApp } from "../../../native/platform";
import { keepListLink, restorePendingLinks } from "../../../sharing/pendingLinks";

/** Before the first render: takes up the native app's pending links, and a list's that has launched it. */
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
