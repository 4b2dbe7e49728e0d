import type { ActionPerformed } from "@capacitor/local-notifications";
import { isRecord } from "../utils/isRecord";

/** Resolves to the module, because a promise would mistake the plugin's proxy for a thenable. */
export const loadLocalNotifications = () => import("@capacitor/local-notifications");

/** A platform without the method rejects with this code. */
export const isUnimplemented = (error: unknown) =>
  isRecord(error) && error.code === "UNIMPLEMENTED";

let permissionRequest: Promise<unknown> | undefined;

/**
 * Whether notifications may be shown. The permission dialog causes an app resume, which schedules
 * again, so the user is asked once per run unless they press something that needs the permission.
 */
export async function ensureNotificationPermission({ askAgain = false } = {}): Promise<boolean> {
  const { LocalNotifications } = await loadLocalNotifications();
  const { display } = await LocalNotifications.checkPermissions();
  if (!display.startsWith("prompt")) return display === "granted";
  if (!permissionRequest || askAgain)
    permissionRequest = LocalNotifications.requestPermissions().catch(() => {});
  await permissionRequest;
  return (await LocalNotifications.checkPermissions()).display === "granted";
}

/** Without such a setting, or when it can't be read, alarms count as exact. */
export async function exactAlarmsGranted(): Promise<boolean> {
  const { LocalNotifications } = await loadLocalNotifications();
  return LocalNotifications.checkExactNotificationSetting().then(
    ({ exact_alarm }) => exact_alarm === "granted",
    () => true,
  );
}

/** Opens the system setting and resolves to whether exact alarms are granted afterwards. */
export async function requestExactAlarms(): Promise<boolean> {
  const { LocalNotifications } = await loadLocalNotifications();
  return LocalNotifications.changeExactNotificationSetting().then(
    ({ exact_alarm }) => exact_alarm === "granted",
    isUnimplemented,
  );
}

/** Reports taps on notifications and their buttons, also one that launched the app. */
export async function onNotificationAction(
  listener: (action: ActionPerformed) => void,
  signal: AbortSignal,
): Promise<void> {
  const { LocalNotifications } = await loadLocalNotifications();
  if (signal.aborted) return;
  const listening = LocalNotifications.addListener("localNotificationActionPerformed", listener);
  signal.addEventListener("abort", () => listening.then(({ remove }) => remove()).catch(() => {}));
  await listening;
}
