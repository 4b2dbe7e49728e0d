import { useNotificationPrefs } from "../state/notificationPrefs";
import { useAppState } from "../state/useAppState";

/** The feed without the kinds that the user has switched off. */
export function useNotifications() {
  const entries = useAppState((state) => state.notifications);
  const { isAllowed } = useNotificationPrefs();
  const notifications = entries.filter(({ type }) => isAllowed(type));
  return { notifications, unreadCount: notifications.filter(({ read }) => !read).length };
}
