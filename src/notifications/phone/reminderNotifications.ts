import type { LocalNotificationSchema } from "@capacitor/local-notifications";
import {
  ensureNotificationPermission,
  exactAlarmsGranted,
  loadLocalNotifications,
} from "../../native/localNotifications";
import { createTaskQueue } from "../../utils/taskQueue";

/** One occurrence of a reminder, or its snooze, ready to be scheduled as a local notification. */
export interface ReminderAlarm {
  /** The reminder's id; "snz-" and that id for a snooze. */
  id: string;
  /** The reminder's id, where `id` differs. */
  key?: string;
  fireAt: number;
  occurrenceAt?: number;
  kind?: "cart" | "recipe" | "item";
  /** The page that a tap opens. */
  route?: string;
  navId?: string;
  /** An address or "lat,lng" to navigate to. */
  destination?: string | null;
  title: string;
  body: string;
  largeBody?: string;
}

/** A notification's payload, which comes back with a tap. */
export interface ReminderExtra
  extends Partial<Omit<ReminderAlarm, "id" | "navId" | "title" | "body">> {
  /** The list or recipe; for an item `key` is the item. */
  reminderId?: string;
}

/** Rescheduling leaves it alone. */
export const testNotificationId = 1333001;

const appearance = { channelId: "reminders", largeIcon: "ic_large_reminder" };

const snooze = { id: "snooze", title: "Odložit o 10 min" };
const navigate = { id: "navigate", title: "Navigovat" };
const done = { id: "done", title: "Hotovo" };

const actionTypes = [
  { id: "reminder", actions: [snooze] },
  { id: "reminder-done", actions: [snooze, done] },
  { id: "reminder-navigation", actions: [snooze, navigate, done] },
];

/** FNV-1a, cut to the 31 bits that Android takes. */
export function reminderNotificationId(id: string, occurrenceAt?: number): number {
  const text = Number.isFinite(occurrenceAt) ? `${id}:${occurrenceAt}` : id;
  let hash = 2166136261;
  for (let position = 0; position < text.length; position++) {
    hash = Math.imul(hash ^ text.charCodeAt(position), 16777619);
  }
  return hash & 0x7fffffff;
}

export const notificationIdOf = ({ id, occurrenceAt }: ReminderAlarm) =>
  reminderNotificationId(id, occurrenceAt);

function toLocalNotification(alarm: ReminderAlarm): LocalNotificationSchema {
  const { id, key = id, navId = id, title, body, largeBody = body, ...details } = alarm;
  const extra: ReminderExtra = { ...details, reminderId: navId, key, largeBody };
  const closable = alarm.destination ? "reminder-navigation" : "reminder-done";
  return {
    ...appearance,
    id: notificationIdOf(alarm),
    title,
    body,
    largeBody,
    summaryText: "Připomínka",
    group: "zelvio-reminders",
    actionTypeId: alarm.kind ? closable : "reminder",
    // Without a schedule the phone rings at once; it ignores one in the past.
    ...(alarm.fireAt > Date.now() && {
      schedule: { at: new Date(alarm.fireAt), allowWhileIdle: true },
    }),
    extra,
  };
}

/** Changes of the pending notifications must not interleave. */
export const runOnReminderChain = createTaskQueue();

let hasChannel = false;
let hasActionTypes = false;

async function ensureReminderChannel(): Promise<void> {
  if (hasChannel) return;
  hasChannel = true;
  const { LocalNotifications } = await loadLocalNotifications();
  await LocalNotifications.createChannel({
    id: appearance.channelId,
    name: "Připomínky",
    description: "Termín košíku nebo receptu",
    importance: 5,
    visibility: 1,
    vibration: true,
  }).catch(() => {
    // Not every platform has channels.
  });
}

/** Call it on the chain. */
export async function scheduleAlarms(alarms: readonly ReminderAlarm[]): Promise<void> {
  const { LocalNotifications } = await loadLocalNotifications();
  await ensureReminderChannel();
  // Without buttons a reminder still rings, and the next scheduling tries again.
  if (!hasActionTypes) {
    hasActionTypes = await LocalNotifications.registerActionTypes({ types: actionTypes }).then(
      () => true,
      () => false,
    );
  }
  await LocalNotifications.schedule({ notifications: alarms.map(toLocalNotification) });
}

/** Call it on the chain. */
export async function cancelNotifications(ids: readonly number[]): Promise<void> {
  if (!ids.length) return;
  const { LocalNotifications } = await loadLocalNotifications();
  await LocalNotifications.cancel({ notifications: ids.map((id) => ({ id })) });
}

export async function sendTestReminder(delayMs: number): Promise<"denied" | "inexact" | "ok"> {
  if (!(await ensureNotificationPermission({ askAgain: true }))) return "denied";
  const { LocalNotifications } = await loadLocalNotifications();
  await ensureReminderChannel();
  const test = {
    ...appearance,
    id: testNotificationId,
    title: "Zkouška připomínky",
    body: "Takhle se ozve termín košíku nebo receptu.",
    schedule: { at: new Date(Date.now() + delayMs), allowWhileIdle: true },
  };
  await LocalNotifications.schedule({ notifications: [test] });
  return (await exactAlarmsGranted()) ? "ok" : "inexact";
}
