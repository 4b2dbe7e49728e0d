import { useEffect } from "react";
import { flushOidcMirror } from "../../../auth/oidcMirror";
import { launchLink } from "../../../native/launchLink";
import { listenToNativeApp } from "../../../native/nativeApp";
import { isNativeApp } from "../../../native/platform";
import { keepLinks } from "../../../sharing/pendingLinks";
import { flushNativeMirror } from "../../../state/appStorage";
import { handleBackButton } from "./handleBackButton";

/** Native app only: handles the Back button and deep links, and flushes storage on pause. */
export function useAppLifecycle(): void {
  useEffect(() => {
    if (!isNativeApp()) return;
    const controller = new AbortController();
    start(controller.signal).catch((error: unknown) =>
      console.warn("[useAppLifecycle] init failed", error),
    );
    return () => controller.abort();
  }, []);
}

async function flushMirrors(): Promise<void> {
  await Promise.all([flushNativeMirror(), flushOidcMirror()]);
}

async function start(signal: AbortSignal): Promise<void> {
  await listenToNativeApp(
    { back: handleBackButton, left: flushMirrors, opened: keepLinks },
    signal,
  );
  const link = await launchLink();
  if (link) keepLinks(link);
}
