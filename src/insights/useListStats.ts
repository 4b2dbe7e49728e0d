import { useEffect, useState } from "react";
import { useIsCurrentPage } from "../shell/navigation/useIsCurrentPage";
import { getShoppingListStats, type ListStats } from "../sync/calls/shoppingLists";

/** Asks the server each time the page is entered: undefined while loading, null after a failure. */
export function useListStats(): ListStats | null | undefined {
  const isCurrent = useIsCurrentPage();
  const [stats, setStats] = useState<ListStats | null>();
  useEffect(() => {
    if (!isCurrent) return;
    let cancelled = false;
    setStats((last) => last ?? undefined);
    getShoppingListStats()
      .catch(() => null)
      .then((answer) => {
        if (!cancelled) setStats(answer);
      });
    return () => {
      cancelled = true;
    };
  }, [isCurrent]);
  return stats;
}
