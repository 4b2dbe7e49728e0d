import { atom, useAtomValue } from "jotai";
import { useEffect } from "react";
import { isNativeApp } from "../../../native/platform";
import { appStateAtom } from "../../../state/appState";

const isLoggedAtom = atom((get) => get(appStateAtom).auth?.mode === "logged");

/** Native app only: push messages for the signed-in user. */
export function usePushNotifications(): void {
  const isLogged = useAtomValue(isLoggedAtom);
  useEffect(() => {
    if (!isLogged || !isNativeApp()) return;
    const controller = new AbortController();
    import("./registerForPush")
      .then(({ registerForPush }) => registerForPush(controller.signal))
      .catch((error: unknown) => console.warn("[usePushNotifications] init failed", error));
    return () => controller.abort();
  }, [isLogged]);
}
