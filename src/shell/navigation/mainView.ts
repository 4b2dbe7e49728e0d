import type { Router } from "framework7/types";
import { f7, f7ready } from "framework7-react";

/** The kit's router, with what it can do beyond its own types. */
export interface MainRouter extends Router.Router {
  propsHistory: object[];
  findMatchingRoute(url: string): Router.Route | undefined;
  removeModal(element: HTMLElement): void;
  saveHistory(): void;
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
