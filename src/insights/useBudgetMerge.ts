import { useEffect } from "react";
import type { AppState, Budget } from "../state/types";
import { setBudgetMerge } from "../sync/budgetSync";
import { readQueue, updateQueue } from "../sync/pendingChanges";
import { announceBadges } from "./announceBadges";
import { mergeBudget } from "./mergeBudget";

function merge(current: AppState, server: Budget | null): AppState {
  const { state, queue, newBadges } = mergeBudget(current, server, readQueue(), new Date());
  updateQueue(() => [...queue]);
  // After the caller has written the tree.
  queueMicrotask(() => announceBadges(newBadges));
  return state;
}

/** Hands the budget's rules to the account merge. Call it before the hooks that merge. */
export function useBudgetMerge(): void {
  useEffect(() => setBudgetMerge(merge), []);
}
