import { pathWithoutQuery } from "../routes/pathWithoutQuery";
import { routeFromPath } from "../routes/routeFromPath";
import { isModalRoute, type RouteRecord } from "../routes/routeRecord";
import { isSheetPath } from "../routes/sheetPaths";
import { type MainRouter, mainRouter } from "./mainView";

let lastPageRoute: RouteRecord | undefined;

/** The current page's route, ignoring any sheets over it. */
export function currentPageRoute(router = mainRouter()): RouteRecord | undefined {
  if (!router) return undefined;
  const current: RouteRecord | undefined = router.currentRoute;
  const page = isModalRoute(current) ? pageUnderSheets(router) : current;
  if (page?.path) lastPageRoute = page;
  return page ?? lastPageRoute ?? current;
}

function pageUnderSheets(router: MainRouter): RouteRecord | undefined {
  const previous: RouteRecord | undefined = router.previousRoute;
  return previous?.path && !isModalRoute(previous) ? previous : nearestPageRouteInHistory(router);
}

function nearestPageRouteInHistory(router: MainRouter): RouteRecord | undefined {
  for (const url of router.history.slice(0, -1).reverse()) {
    const matched = router.findMatchingRoute(url);
    const path = pathWithoutQuery(url);
    if (matched) {
      if (!isModalRoute(matched)) return matched;
    } else if (path && !isSheetPath(path)) return routeFromPath(path, url);
  }
  return undefined;
}
