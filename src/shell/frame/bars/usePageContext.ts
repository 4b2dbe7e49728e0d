import { useEffect, useMemo, useState } from "react";
import { findList } from "../../../state/listModel/listRecords";
import { useAppState } from "../../../state/useAppState";
import { currentPageRoute } from "../../navigation/currentPageRoute";
import { watchRoute } from "../../navigation/mainView";
import { type PageContext, pageContext } from "../../navigation/pageContext";
import type { RouteRecord } from "../../routes/routeRecord";

/**
 * The context of the current page, ignoring sheets; null before the first route. A page whose list
 * or recipe is gone has none, so that nothing can be added to it.
 */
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
  const page = useMemo(() => (route ? pageContext(route) : null), [route]);
  const listId = page?.switchListId ?? page?.list?.listId;
  const recipeId = page?.recipeId;
  const isGone = useAppState((state) =>
    recipeId
      ? !state.recipes.some(({ id }) => id === recipeId)
      : Boolean(listId) && !findList(state, listId),
  );
  return useMemo(
    () => (page && isGone ? { ...page, list: null, switchListId: null, recipeId: null } : page),
    [page, isGone],
  );
}
