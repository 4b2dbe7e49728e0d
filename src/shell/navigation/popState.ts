import { isRouterGoingBack, replayPopState } from "../framework7";
import { isModalRoute } from "../routes/routeRecord";
import { finishPageTransition, type MainRouter, mainRouter } from "./mainView";
import { cancelPendingNavigation } from "./openPath";

let latestEvent: PopStateEvent | undefined;

/**
 * Prepares the router for the browser's Back and Forward. Call it once, before Framework7 starts,
 * so that this "popstate" listener runs before the router's.
 */
export function installPopStateHandler(): void {
  window.addEventListener("popstate", onPopState);
}

function onPopState(event: PopStateEvent): void {
  latestEvent = event;
  const router = mainRouter();
  if (!router || isRouterGoingBack()) return;
  cancelPendingNavigation();
  if (router.allowPageChange) {
    prepareRouter(router, event);
    return;
  }
  event.stopImmediatePropagation();
  const { href } = location;
  finishPageTransition(router).then(() => {
    // A page that was still rendering has written its own URL since.
    if (event === latestEvent && location.href !== href) {
      history.replaceState(event.state, "", href);
    }
    if (prepareRouter(router, event)) replayPopState(event);
  });
}

/** Returns false when the page reloads instead. */
function prepareRouter(router: MainRouter, event: PopStateEvent): boolean {
  const path: string | undefined = event.state?.[router.view.id]?.url;
  // The router ignores a URL that was typed by hand or that matches no route.
  if (!path || !router.findMatchingRoute(path) || !router.currentRoute.route) {
    event.stopImmediatePropagation();
    location.reload();
    return false;
  }
  // The router treats any jump back as a single step, so remove the entries in between.
  while (isModalRoute(router.currentRoute) && (router.history.at(-2) ?? path) !== path) {
    router.back(undefined, { browserHistory: false });
  }
  const position = router.history.lastIndexOf(path);
  if (position >= 0) router.history.splice(position + 1, router.history.length - position - 2);
  return true;
}
