import { useMemo, useState } from "react";
import { askToConfirm } from "../shell/askToConfirm";
import { useNow } from "../shell/useNow";
import { startOfDay } from "../utils/calendarDays";
import { asSeenAt } from "./notificationTime";
import { feedOperations, useNotifications } from "./useNotifications";

/** The feed as the inbox pages show it, with time texts that are right for today. */
export function useInbox() {
  const feed = useNotifications();
  const today = startOfDay(useNow(60_000)).getTime();
  const notifications = useMemo(
    () => feed.notifications.map((entry) => asSeenAt(entry, today)),
    [feed.notifications, today],
  );
  return { ...feed, notifications };
}

/** The inbox of both desktop designs, with its two tabs and the selected entry. */
export function useSplitInbox() {
  const inbox = useInbox();
  const [tab, setTab] = useState<"all" | "unread">("all");
  const [selectedId, select] = useState<string | null>(null);
  const tabs = [
    { id: "all" as const, label: "Vše", count: inbox.notifications.length },
    { id: "unread" as const, label: "Nepřečtené", count: inbox.unreadCount },
  ];
  const entries = inbox.notifications.filter(({ read }) => tab === "all" || !read);
  return { ...inbox, tabs, tab, setTab, entries, selectedId, select };
}

export async function askToClearFeed(): Promise<void> {
  const isConfirmed = await askToConfirm({
    title: "Odstranit notifikace",
    text: "Opravdu odstranit všechny notifikace?",
    deletes: true,
  });
  if (isConfirmed) feedOperations.clearAll();
}
