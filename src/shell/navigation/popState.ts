import { isRouterGoingBack, replayPopState } from "../framework7";
import { isModalRoute } from "../routes/routeRecord";
import { finishPageTransition, type MainRouter, mainRouter } from "./mainView";
import { cancelPendingNavigation } from "./openPath";

/**
 * Prepares the router for the browser's steps back and forward. To be called once, before the kit
 * starts: listeners of these steps are called in the order in which they came.
 */
export function installPopStateHandler(): void {
  window.addEventListener("popstate", onPopState);
}

function onPopState(event: PopStateEvent): void {
  const router = mainRouter();
  if (!router || isRouterGoingBack()) return;
  cancelPendingNavigation();
  if (router.allowPageChange) {
    prepareRouter(router, event);
    return;
  }
  event.stopImmediatePropagation();
  finishPageTransition(router).then(() => {
    if (prepareRouter(router, event)) replayPopState(event);
  });
}

/** False when the page starts anew instead. */
function prepareRouter(router: MainRouter, event: PopStateEvent): boolean {
  const path: string | undefined = event.state?.[router.view.id]?.url;
  // An address that was typed over this one, or that no page belongs to: the router would stay.
  if (!path || !router.findMatchingRoute(path) || !router.currentRoute.route) {
    event.stopImmediatePropagation();
    location.reload();
    return false;
  }
  // The router takes every way back for a single step, so what lies between is left out.
  while (isModalRoute(router.currentRoute) && (router.history.at(-2) ?? path) !== path) {
    router.back(undefined, { browserHistory: false });
  }
  const position = router.history.lastIndexOf(path);
  if (position >= 0) router.history.splice(position + 1, router.history.length - position - 2);
  return true;
}
