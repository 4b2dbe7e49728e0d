import { onAppResume } from "../../../native/appResume";
import { pushPlatformName, startPushMessages } from "../../../native/pushMessages";
import { appStore, currentState } from "../../../state/appState";
import { networkAtom } from "../../../state/network";
import { registerDeviceToken } from "../../../sync/calls/devices";
import { pushTarget } from "./pushTarget";

declare global {
  interface WindowEventMap {
    /** A push message arrived while the app was running. */
    "zelvio:push-received": Event;
  }
}

/** Closing the permission dialog causes an app resume, which must not trigger another request. */
const permissionDialogMs = 1000;

/**
 * Registers for push messages, retrying on resume and reconnection, and routes tapped messages
 * until the signal aborts.
 */
export function registerForPush(lifetime: AbortSignal): void {
  if (lifetime.aborted) return;
  let messages = new AbortController();
  let isSettled = false;

  const tryLater = () => {
    isSettled = false;
  };
  const warn = (text: string, error: unknown) => {
    console.warn(`[usePushNotifications] ${text}`, error);
    tryLater();
  };

  const start = async () => {
    if (isSettled) return;
    isSettled = true;
    messages.abort();
    messages = new AbortController();
    const { signal } = messages;
    const events = {
      registered: (token: string) => {
        if (!token) return;
        registerDeviceToken(token, pushPlatformName()).catch((error: unknown) =>
          warn("register on backend failed", error),
        );
      },
      refused: (error: unknown) => warn("registration error", error),
      received: () => window.dispatchEvent(new Event("zelvio:push-received")),
      tapped: openTapped,
    };
    try {
      if (await startPushMessages(events, signal)) return;
      console.info("[usePushNotifications] permission denied");
      setTimeout(tryLater, permissionDialogMs);
    } catch (error) {
      messages.abort();
      warn("init failed", error);
    }
  };

  start();
  window.addEventListener("online", start, { signal: lifetime });
  const stopResume = onAppResume(start);
  const stopNetwork = appStore.sub(networkAtom, () => {
    if (appStore.get(networkAtom).connected) start();
  });
  lifetime.addEventListener("abort", () => {
    messages.abort();
    stopResume();
    stopNetwork();
  });
}

function openTapped(data: unknown): void {
  const target = pushTarget(data, currentState());
  if (target) window.dispatchEvent(new CustomEvent("zelvio:navigate", { detail: target }));
}
