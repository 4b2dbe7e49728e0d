import { type ReactNode, useEffect, useState } from "react";
import { currentPageRoute } from "./navigation/currentPageRoute";
import { mainRouter, watchRoute } from "./navigation/mainView";

interface CurrentRoute {
  path: string;
  /** True for desktop-v2 pages. */
  v2: boolean;
}

/** The main view's current page, ignoring sheets; null before the first route. */
export function useCurrentRoute(): CurrentRoute | null {
  const [current, setCurrent] = useState(() => readRoute());
  useEffect(
    () =>
      watchRoute((router) => {
        const next = readRoute(router);
        if (!next) return;
        setCurrent((last) => (last?.path === next.path && last.v2 === next.v2 ? last : next));
      }),
    [],
  );
  return current;
}

function readRoute(router = mainRouter()): CurrentRoute | null {
  const page = currentPageRoute(router);
  if (!router || !page?.path) return null;
  const { route = router.findMatchingRoute(page.url || page.path)?.route } = page;
  return { path: page.path, v2: Boolean(route && "v2" in route && route.v2) };
}

/** Renders its children only on pages that have no desktop-v2 variant. */
export function V1Only({ children }: { children: ReactNode }): ReactNode {
  const route = useCurrentRoute();
  return route && !route.v2 ? children : null;
}
