import type { Router } from "framework7/types";
import { f7, f7ready } from "framework7-react";
import type { Route } from "../routes/RouteBuilder";

interface F7Modal {
  /** Set when the sheet closes without a step back of its own. */
  closeByRouter?: boolean;
  close(animate?: boolean): void;
}

/** The kit's router, with what it can do beyond its own types. */
export interface MainRouter extends Router.Router {
  view: Router.Router["view"] & { id: string };
  currentPageEl: HTMLElement;
  currentRoute: Router.Route & { modal?: F7Modal };
  findMatchingRoute(url: string): (Router.Route & { route: Route }) | undefined;
}

function isMainRouter(router: Router.Router | undefined): router is MainRouter {
  return router !== undefined && "findMatchingRoute" in router;
}

/** The router of the main view, or nothing before the kit has started it. */
export function mainRouter(): MainRouter | undefined {
  const router = f7?.views?.main?.router;
  return isMainRouter(router) ? router : undefined;
}

/** Calls back as soon as the main view has a router, and then after each change of its route. */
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

/** Brings a running change of pages to its end. The kit breaks when another one starts meanwhile. */
export async function finishPageTransition(router: MainRouter): Promise<void> {
  // A change of the layout may take the router away meanwhile.
  while (router.el && !router.allowPageChange) {
    for (const page of router.el.children) {
      for (const animation of page.getAnimations()) animation.finish();
    }
    await new Promise(requestAnimationFrame);
  }
}
