import type { LocalNotificationSchema as Notification } from "@capacitor/local-notifications";

type Options = Record<string, unknown>;

const sent = ({ notifications }: Options) => notifications as Notification[];

/** The plugins "LocalNotifications" and "ReminderBackground", behaving as they do on Android. */
export function phoneNotifications() {
  const pending = new Map<number, Notification>();
  const delivered = new Map<number, Notification>();
  const phone = {
    pending,
    delivered,
    permission: "granted",
    /** What the user answers in the permission dialog. */
    answer: "granted",
    exactAlarms: "granted",
    unrestricted: true,
    allowsGuard: true,
    failsToSchedule: false,
    permissionRequests: 0,
    scheduleCalls: 0,
    /** Rings the pending notification with this title. */
    deliver(title: string): Notification {
      const notification = [...pending.values()].find((waiting) => waiting.title === title);
      if (!notification) throw new Error(`"${title}" is not pending`);
      pending.delete(notification.id);
      delivered.set(notification.id, notification);
      return notification;
    },
  };

  const LocalNotifications = {
    checkPermissions: () => ({ display: phone.permission }),
    requestPermissions() {
      phone.permissionRequests++;
      phone.permission = phone.answer;
      return { display: phone.permission };
    },
    checkExactNotificationSetting: () => ({ exact_alarm: phone.exactAlarms }),
    changeExactNotificationSetting: () => ({ exact_alarm: phone.exactAlarms }),
    createChannel() {},
    registerActionTypes() {},
    getPending: () => ({ notifications: [...pending.values()] }),
    getDeliveredNotifications: () => ({
      notifications: [...delivered.values()].map(({ id, title, body }) => ({ id, title, body })),
    }),
    schedule(options: Options) {
      phone.scheduleCalls++;
      if (phone.permission !== "granted" || phone.failsToSchedule) throw new Error("Not scheduled");
      for (const notification of sent(options)) {
        delivered.delete(notification.id);
        (notification.schedule ? pending : delivered).set(notification.id, notification);
      }
      return { notifications: sent(options).map(({ id }) => ({ id })) };
    },
    cancel(options: Options) {
      for (const { id } of sent(options)) {
        pending.delete(id);
        delivered.delete(id);
      }
    },
    removeDeliveredNotifications(options: Options) {
      for (const { id } of sent(options)) delivered.delete(id);
    },
  };

  const ReminderBackground = {
    status: () => ({ unrestricted: phone.unrestricted, lastCheckAt: 0 }),
    requestUnrestricted: () => ({ opened: true }),
    guardStatus: () => ({ available: true }),
    startGuard: () => ({ running: phone.allowsGuard }),
    stopGuard: () => ({ running: false }),
  };

  return Object.assign(phone, { plugins: { LocalNotifications, ReminderBackground } });
}
