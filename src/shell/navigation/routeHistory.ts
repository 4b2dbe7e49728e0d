import { currentPageRoute } from "./currentPageRoute";
import { watchRoute } from "./mainView";

const maxRouteHistory = 50;

/**
 * The pages that the user went through, newest last. Tabs and jumps clear the router's own history,
 * so "back" in the app's bars follows this one.
 */
let routeHistory: string[] = [];

export function pushRouteHistory(address: string | undefined): void {
  if (!address || address === routeHistory.at(-1)) return;
  if (address === previousRoute()) routeHistory.pop();
  else routeHistory = [...routeHistory, address].slice(-maxRouteHistory);
}

export function previousRoute(): string | undefined {
  return routeHistory.at(-2);
}

/** Says where the next route change will lead, so that going back doesn't grow the history. */
export function replaceRouteHistoryTop(address: string): void {
  if (address && address !== previousRoute()) routeHistory.splice(-1, 1, address);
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
