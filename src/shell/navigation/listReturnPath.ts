import { pathWithoutQuery } from "../routes/pathWithoutQuery";
import type { RouteName } from "../routes/routeNames";
import type { RouteRecord } from "../routes/routeRecord";

/** Pages of a single list. Opening another list from one of them keeps the return path. */
const listContextRouteNames: ReadonlySet<string> = new Set<RouteName>([
  "detail",
  "cartCalendar",
  "subitems",
  "itemDetail",
  "itemDetailPage",
  "mapPlaces",
]);

let listReturnPath: { listId: string; path: string } | undefined;

/** Remembers the page from which a list is being opened. */
export function rememberListReturnPath(
  from: RouteRecord | undefined,
  listId: string | undefined,
): void {
  const name = from?.route?.name ?? from?.name;
  if (!from || !name || !listId) return;
  if (listContextRouteNames.has(name)) {
    if (listReturnPath) listReturnPath = { ...listReturnPath, listId };
    return;
  }
  const path = pathWithoutQuery(from.path || from.url || "");
  if (path) listReturnPath = { listId, path };
}

export function listReturnPathFor(listId: string | undefined): string | undefined {
  return listId && listReturnPath?.listId === listId ? listReturnPath.path : undefined;
}

export function clearListReturnPath(): void {
  listReturnPath = undefined;
}
