import { useEffect, useMemo, useState } from "react";
import { currentPageRoute } from "../../navigation/currentPageRoute";
import { watchRoute } from "../../navigation/mainView";
import { type PageContext, pageContext } from "../../navigation/pageContext";
import type { RouteRecord } from "../../routes/routeRecord";

/** The context of the current page, ignoring sheets; null before the first route. */
export function usePageContext(): PageContext | null {
  const [route, setRoute] = useState<RouteRecord>();
  useEffect(
    () =>
      watchRoute((router) => {
        const page = currentPageRoute(router);
        if (page?.path) setRoute(page);
      }),
    [],
  );
  return useMemo(() => (route ? pageContext(route) : null), [route]);
}
