import { isAndroid, isIOS } from "./platform";

interface PushEvents {
  /** The push service knows the phone by this token. */
  registered: (token: string) => void;
  refused: (error: unknown) => void;
  received: () => void;
  tapped: (data: unknown) => void;
}

/** How the server tells apart where a token comes from. */
export function pushPlatformName(): string {
  if (isIOS()) return "ios";
  return isAndroid() ? "android-local-v1" : "android";
}

/**
 * Asks the user for leave and registers the phone for push messages, which then come until the
 * signal ends them. False when the user doesn't want them.
 */
export async function startPushMessages(events: PushEvents, signal: AbortSignal): Promise<boolean> {
  const { PushNotifications } = await import("@capacitor/push-notifications");
  const { receive } = await PushNotifications.requestPermissions();
  if (receive !== "granted") return false;
  if (signal.aborted) return true;
  const listening = [
    PushNotifications.addListener("registration", ({ value }) => events.registered(value)),
    PushNotifications.addListener("registrationError", events.refused),
    PushNotifications.addListener("pushNotificationReceived", events.received),
    PushNotifications.addListener("pushNotificationActionPerformed", ({ notification }) =>
      events.tapped(notification.data),
    ),
  ];
  signal.addEventListener("abort", () => {
    for (const listener of listening) listener.then(({ remove }) => remove()).catch(() => {});
  });
  await Promise.all(listening);
  if (!signal.aborted) await PushNotifications.register();
  return true;
}
