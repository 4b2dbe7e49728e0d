import { pathWithoutQuery } from "../routes/pathWithoutQuery";
import type { RouteName } from "../routes/routeNames";
import type { RouteRecord } from "../routes/routeRecord";

/** The pages that belong to one list. Going on to another list from there keeps the way back. */
const listPages: ReadonlySet<string> = new Set<RouteName>([
  "detail",
  "cartCalendar",
  "subitems",
  "itemDetail",
  "itemDetailPage",
  "mapPlaces",
]);

let listReturnPath: { listId: string; path: string } | undefined;

/** Before a list opens: remembers the page from which it does. */
export function rememberListReturnPath(
  from: RouteRecord | undefined,
  listId: string | undefined,
): void {
  const name = from?.route?.name ?? from?.name;
  if (!from || !name || !listId) return;
  if (listPages.has(name)) {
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
