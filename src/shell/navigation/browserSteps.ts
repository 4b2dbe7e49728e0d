import { routerFollows, routerStepsBack } from "../kit";
import { isModalRoute } from "../routes/routeRecord";
import { type MainRouter, mainRouter, pagesStandStill } from "./mainView";
import { forgetWanted } from "./openPath";

/**
 * Prepares the router for the browser's steps back and forward. To be called once, before the kit
 * starts: listeners of these steps are called in the order in which they came.
 */
export function followBrowserSteps(): void {
  window.addEventListener("popstate", followStep);
}

function followStep(event: PopStateEvent): void {
  const router = mainRouter();
  if (!router || routerStepsBack()) return;
  forgetWanted();
  if (router.allowPageChange) {
    prepareStep(router, event);
    return;
  }
  event.stopImmediatePropagation();
  pagesStandStill(router).then(() => {
    if (prepareStep(router, event)) routerFollows(event);
  });
}

/** False when the page starts anew instead. */
function prepareStep(router: MainRouter, event: PopStateEvent): boolean {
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
