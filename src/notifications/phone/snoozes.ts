import type { LocalNotificationSchema } from "@capacitor/local-notifications";
import { appStore } from "../../state/appState";
import { snoozeFireTimesAtom } from "../../state/interfaceAtoms";
import { isRecord } from "../../utils/isRecord";
import { storedRecord } from "../../utils/storedRecord";
import {
  cancelNotifications,
  notificationIdOf,
  type ReminderAlarm,
  type ReminderExtra,
  runOnReminderChain,
  scheduleAlarms,
} from "./reminderNotifications";

type SnoozedReminder = Omit<ReminderAlarm, "id"> & { key: string };

const snoozeMs = 600_000;

/** At most one for each reminder, by its id. */
const snoozeStore = storedRecord(
  "zelvio_reminder_snooze",
  (value): value is SnoozedReminder => isRecord(value) && typeof value.fireAt === "number",
);

const alarmOf = (snooze: SnoozedReminder) => ({ ...snooze, id: `snz-${snooze.key}` });

/** The snoozes still to fire, as alarms. The others, and those that `keep` refuses, are forgotten. */
export function activeSnoozes(
  now: number,
  keep: (snooze: SnoozedReminder) => boolean = () => true,
) {
  const stored = Object.entries(snoozeStore.read());
  const active = stored.filter(([, snooze]) => snooze.fireAt > now && keep(snooze));
  if (active.length < stored.length) snoozeStore.write(Object.fromEntries(active));
  return active.map(([, snooze]) => alarmOf(snooze));
}

/** Tells the item rows which reminders are snoozed. */
export function publishSnoozes(): void {
  const times = activeSnoozes(Date.now()).map(({ key, fireAt }) => [key, fireAt]);
  appStore.set(snoozeFireTimesAtom, Object.fromEntries(times));
}

export function snoozeReminderNotification(notification: LocalNotificationSchema, now: number) {
  const {
    reminderId,
    key = String(notification.id),
    ...extra
  }: ReminderExtra = notification.extra ?? {};
  const snooze: SnoozedReminder = {
    ...extra,
    key,
    navId: reminderId ?? key,
    fireAt: now + snoozeMs,
    title: notification.title ?? "",
    body: notification.body ?? "",
    largeBody: extra.largeBody ?? notification.largeBody,
  };
  return runOnReminderChain(async () => {
    await scheduleAlarms([alarmOf(snooze)]);
    snoozeStore.write({ ...snoozeStore.read(), [key]: snooze });
    publishSnoozes();
  });
}

/** With `occurrenceAt`, a snooze of another occurrence stays. */
export function cancelReminderSnooze(key: string, occurrenceAt?: number): Promise<void> {
  return runOnReminderChain(async () => {
    const snooze = snoozeStore.read()[key];
    if (snooze && (occurrenceAt === undefined || snooze.occurrenceAt === occurrenceAt)) {
      await cancelNotifications([notificationIdOf(alarmOf(snooze))]);
      activeSnoozes(Date.now(), (other) => other.key !== key);
    }
    publishSnoozes();
  });
}
