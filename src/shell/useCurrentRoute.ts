import { type ReactNode, useEffect, useState } from "react";
import { currentPageRoute } from "./navigation/currentPageRoute";
import { mainRouter, watchRoute } from "./navigation/mainView";

interface CurrentRoute {
  path: string;
  /** Whether the page comes from the newer desktop design. */
  v2: boolean;
}

/** The page of the main view, also while a sheet lies over it; null before there is one. */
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

/** For what the newer desktop design draws in its own pages. */
export function V1Only({ children }: { children: ReactNode }): ReactNode {
  const route = useCurrentRoute();
  return route && !route.v2 ? children : null;
}
