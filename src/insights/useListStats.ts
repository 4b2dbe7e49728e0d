import { useEffect, useState } from "react";
import { useIsCurrentPage } from "../shell/navigation/useIsCurrentPage";
import { getShoppingListStats, type ListStats } from "../sync/calls/shoppingLists";
import { cancellableThen } from "../utils/cancellableThen";

/** Asks the server each time the page is entered: undefined while loading, null after a failure. */
export function useListStats(): ListStats | null | undefined {
  const isCurrent = useIsCurrentPage();
  const [stats, setStats] = useState<ListStats | null>();
  useEffect(() => {
    if (!isCurrent) return;
    setStats((last) => last ?? undefined);
    return cancellableThen(getShoppingListStats(), setStats, () => setStats(null));
  }, [isCurrent]);
  return stats;
}
