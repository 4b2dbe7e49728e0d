import { atom, useAtomValue } from "jotai";
import { selectAtom } from "jotai/utils";
import { appStateAtom, appStore, currentState } from "../state/appState";
import { isNotificationAllowed, notificationPrefsAtom } from "../state/notificationPrefs";
import type { NotificationEntry } from "../state/types";
import { addNotification } from "./notificationFeed";

type NewNotification = Partial<Omit<NotificationEntry, "id" | "read">>;

function changeFeed(change: (entries: NotificationEntry[]) => NotificationEntry[]): void {
  appStore.set(appStateAtom, (state) => ({ ...state, notifications: change(state.notifications) }));
}

/** Also for code outside React. Marking all and clearing include entries that a switch hides. */
export const feedOperations = {
  /** False when the user has switched this type off; nothing is stored then. */
  add({ type, emoji, title, body, when, group }: NewNotification): boolean {
    const state = currentState();
    const entry = {
      type: type || null,
      emoji: emoji || "🔔",
      title: title || "Upozornění",
      body: body || "",
      ...(when && { when }),
      ...(group && { group }),
    };
    const next = addNotification(state, entry, new Date());
    if (next !== state) appStore.set(appStateAtom, next);
    return next !== state;
  },
  markRead: (id: string) =>
    changeFeed((all) => all.map((entry) => (entry.id === id ? { ...entry, read: true } : entry))),
  markAllRead: () => changeFeed((all) => all.map((entry) => ({ ...entry, read: true }))),
  remove: (id: string) => changeFeed((all) => all.filter((entry) => entry.id !== id)),
  clearAll: () => changeFeed(() => []),
};

const storedAtom = selectAtom(appStateAtom, (state) => state.notifications);

const feedAtom = atom((get) => {
  const prefs = get(notificationPrefsAtom);
  const notifications = get(storedAtom).filter(({ type }) => isNotificationAllowed(prefs, type));
  const unreadCount = notifications.filter(({ read }) => !read).length;
  return { notifications, unreadCount, ...feedOperations };
});

/** The feed without the types that the user has switched off. */
export const useNotifications = () => useAtomValue(feedAtom, { store: appStore });
