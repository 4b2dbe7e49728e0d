import { useLayoutEffect } from "react";
import { useIsCurrentPage } from "../shell/navigation/useIsCurrentPage";
import { currentState } from "../state/appState";
import { daysLeftInMonth } from "../state/budgetMonth";
import { otherCategory } from "../state/listModel/categoryLevels";
import type { AppState, ListItem } from "../state/types";
import { useAppState } from "../state/useAppState";
import { applyChange, type StateChange } from "../sync/pendingChanges";
import { awardClosedMonth } from "./achievements";
import { announceBadges } from "./announceBadges";
import {
  addExpense,
  ensureMonth,
  normalizeBudget,
  resetMonth,
  rolloverIfNeeded,
  setLimit,
  spendByCategory,
} from "./budget";

function perform(rule: (state: AppState, now: Date) => StateChange): void {
  const before = currentState();
  const now = new Date();
  const change = rule(before, now);
  if (change.state === before) return;
  const { state, newBadges } = awardClosedMonth(before, change.state, now);
  applyChange({ state, ops: change.ops });
  announceBadges(newBadges);
}

const operations = {
  ensureMonth(): string {
    perform(ensureMonth);
    return currentState().budget.month;
  },
  setLimit: (limit: number) => perform((state, now) => setLimit(state, limit, now)),
  addExpense: (total: number, byCategory: Record<string, number> = { [otherCategory]: total }) =>
    perform((state, now) => addExpense(state, { total, byCategory }, now)),
  addExpenseFromItems(items: readonly ListItem[]): number {
    const { total, byCategory } = spendByCategory(items);
    operations.addExpense(total, byCategory);
    return total;
  },
  resetMonth: (month?: string) => perform((state, now) => resetMonth(state, now, month)),
  rolloverIfNeeded: () => perform(rolloverIfNeeded),
};

export function useBudget() {
  return {
    budget: normalizeBudget(useAppState((state) => state.budget)),
    budgetCategories: useAppState((state) => state.budgetCategories),
    budgetHistory: useAppState((state) => state.budgetHistory),
    daysLeft: daysLeftInMonth(new Date()),
    ...operations,
  };
}

/** `useBudget` for the budget pages: a past month is closed each time the page is entered. */
export function useBudgetPage() {
  const isCurrent = useIsCurrentPage();
  useLayoutEffect(() => {
    if (isCurrent) operations.rolloverIfNeeded();
  }, [isCurrent]);
  return useBudget();
}
