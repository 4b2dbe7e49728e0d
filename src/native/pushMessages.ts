import { isAndroid, isIOS } from "./platform";

interface PushEvents {
  /** Receives the device token. */
  registered: (token: string) => void;
  refused: (error: unknown) => void;
  received: () => void;
  tapped: (data: unknown) => void;
}

/** The platform name that the server stores with the device token. */
export function pushPlatformName(): string {
  if (isIOS()) return "ios";
  return isAndroid() ? "android-local-v1" : "android";
}

/**
 * Requests permission, registers for push messages and listens until the signal aborts. Resolves to
 * false when permission is denied.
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
