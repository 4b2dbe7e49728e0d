import { currentPageRoute } from "./currentPageRoute";
import { watchRoute } from "./mainView";

const maxRouteHistory = 50;

/**
 * The visited pages, newest last. Tabs and jumps clear the router's own history, so the app's back
 * button uses this one.
 */
let routeHistory: string[] = [];

export function pushRouteHistory(url: string | undefined): void {
  if (!url || url === routeHistory.at(-1)) return;
  if (url === previousRoute()) routeHistory.pop();
  else routeHistory = [...routeHistory, url].slice(-maxRouteHistory);
}

export function previousRoute(): string | undefined {
  return routeHistory.at(-2);
}

/** Called before a back navigation, so that its route change doesn't grow the history. */
export function replaceRouteHistoryTop(url: string): void {
  if (url && url !== previousRoute()) routeHistory.splice(-1, 1, url);
}

export function clearRouteHistory(): void {
  routeHistory = [];
}

/** Records the page of each route change until the returned function is called. */
export function trackRouteHistory(): () => void {
  clearRouteHistory();
  return watchRoute((router) => {
    const page = currentPageRoute(router);
    pushRouteHistory(page?.url || page?.path);
  });
}
