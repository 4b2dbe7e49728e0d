import { type RouteName, routeNames } from "./routeNames";
import type { RouteRecord } from "./routeRecord";

const listPages: [RegExp, RouteName, string][] = [
  [/^\/list\/([^/]+)\/item\/([^/]+)\/?$/, routeNames.subitems, "/list/:id/item/:itemId"],
  [/^\/list\/([^/]+)\/calendar\/?$/, routeNames.cartCalendar, "/list/:id/calendar"],
  [/^\/list\/([^/]+)\/?$/, routeNames.detail, "/list/:id"],
];

/** A route record derived from a page's path alone, without the router. */
export function routeFromPath(path: string, url = path): RouteRecord | undefined {
  if (!path) return undefined;
  for (const [pattern, name, routePath] of listPages) {
    const [, id, itemId] = pattern.exec(path) ?? [];
    if (id === undefined) continue;
    const params = itemId === undefined ? { id } : { id, itemId };
    return { path, url, name, params, route: { name, path: routePath } };
  }
  if (path === "/") return { path, url, name: "home", route: { name: "home", path } };
  return { path, url, route: { path, url } };
}
