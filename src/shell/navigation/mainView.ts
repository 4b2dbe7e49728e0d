import type { Router } from "framework7/types";
import { f7, f7ready } from "framework7-react";
import type { Route } from "../routes/RouteBuilder";

interface F7Modal {
  /** Makes the sheet close without navigating back. */
  closeByRouter?: boolean;
  close(animate?: boolean): void;
}

/** Framework7's router, including members that its types lack. */
export interface MainRouter extends Router.Router {
  view: Router.Router["view"] & { id: string };
  currentPageEl: HTMLElement;
  currentRoute: Router.Route & { modal?: F7Modal };
  findMatchingRoute(url: string): (Router.Route & { route: Route }) | undefined;
}

function isMainRouter(router: Router.Router | undefined): router is MainRouter {
  return router !== undefined && "findMatchingRoute" in router;
}

/** The main view's router; undefined until Framework7 has created it. */
export function mainRouter(): MainRouter | undefined {
  const router = f7?.views?.main?.router;
  return isMainRouter(router) ? router : undefined;
}

/**
 * Calls back once the router exists and on every route change. Returns the unsubscribe function.
 */
export function watchRoute(onRoute: (router: MainRouter) => void): () => void {
  let stop = () => {};
  let stopped = false;
  f7ready(() => {
    const router = mainRouter();
    if (!router || stopped) return;
    const listener = () => onRoute(router);
    router.on("routeChange", listener);
    stop = () => router.off("routeChange", listener);
    onRoute(router);
  });
  return () => {
    stopped = true;
    stop();
  };
}

/** Fast-forwards a running page transition. Framework7 breaks if another one starts during it. */
export async function finishPageTransition(router: MainRouter): Promise<void> {
  // A layout change may destroy the router in the meantime.
  while (router.el && !router.allowPageChange) {
    for (const page of router.el.children) {
      for (const animation of page.getAnimations()) animation.finish();
    }
    await new Promise(requestAnimationFrame);
  }
}
