import { useEffect } from "react";
import { flushOidcMirror } from "../../../auth/oidcMirror";
import { launchLink } from "../../../native/launchLink";
import { followPhoneApp } from "../../../native/phoneApp";
import { isNativeApp } from "../../../native/platform";
import { keepLinks } from "../../../sharing/pendingLinks";
import { flushNativeMirror } from "../../../state/appStorage";
import { answerPhoneBack } from "./answerPhoneBack";

/** In the phone's app: answers its Back, saves before it is left, and takes the links that open it. */
export function useAppLifecycle(): void {
  useEffect(() => {
    if (!isNativeApp()) return;
    const ending = new AbortController();
    start(ending.signal).catch((error: unknown) =>
      console.warn("[useAppLifecycle] init failed", error),
    );
    return () => ending.abort();
  }, []);
}

async function flushMirrors(): Promise<void> {
  await Promise.all([flushNativeMirror(), flushOidcMirror()]);
}

async function start(signal: AbortSignal): Promise<void> {
  await followPhoneApp({ back: answerPhoneBack, left: flushMirrors, opened: keepLinks }, signal);
  const link = await launchLink();
  if (link) keepLinks(link);
}
