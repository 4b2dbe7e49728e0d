import { useAuth } from "../../../auth/useAuth";
import { useLists } from "../../../lists/useLists";
import { useNotifications } from "../../../notifications/useNotifications";
import { isListComplete, listTotals } from "../../../state/listModel/listTotals";
import type { Prefs, ShoppingList } from "../../../state/types";
import { useSettings } from "../../../state/useSettings";
import { initialsOf } from "../../../utils/initialsOf";
import { pathWithoutQuery } from "../../routes/pathWithoutQuery";
import { useCurrentRoute } from "../../useCurrentRoute";

const maxLists = 12;

/** The data shown by the sidebars of both desktop layouts. */
export function useSideNav() {
  const path = useCurrentRoute()?.path;
  const { prefs } = useSettings();
  const { lists, basketList } = useLists();
  const { unreadCount } = useNotifications();
  const { user } = useAuth().auth;
  const name = user?.name || "Uživatel";
  return {
    isCurrent: (target: string) => path !== undefined && sideNavRouteMatch(path, target),
    unread: unreadCount > 99 ? "99+" : unreadCount,
    openItems: openBasketCount(basketList, prefs),
    lists: lists.filter((list) => !isListComplete(list, prefs)).slice(0, maxLists),
    user: { name, initials: user?.initials || initialsOf(name), avatar: user?.avatar },
  };
}

/** Whether the path is the entry's own, or one nested under it. */
export function sideNavRouteMatch(path: string, target: string): boolean {
  const page = pathWithoutQuery(path) || "/";
  return page === target || (target !== "/" && page.startsWith(`${target}/`));
}

export function openBasketCount(basket: ShoppingList | null, prefs: Prefs): number {
  if (!basket) return 0;
  const { count, done } = listTotals(basket.items, prefs);
  return count - done;
}
