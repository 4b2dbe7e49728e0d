import { categoryOf } from "../state/listModel/categoryLevels";
import { itemPrice } from "../state/listModel/listTotals";
import type { AppState, Budget, BudgetCategory, ItemCategory, ListItem } from "../state/types";
import type { StateChange } from "../sync/pendingChanges";
import { makeSingletonOp } from "../sync/syncOp";
import { capitalize } from "../utils/capitalize";

/** The name under which a month's budget is kept: "Prosinec 2026". */
export function monthTitle(date: Date): string {
  return capitalize(date.toLocaleDateString("cs-CZ", { month: "long", year: "numeric" }));
}

const categoryColors: Partial<Record<string, string>> = {
  mlecne: "var(--mint)",
  maso: "var(--peach)",
  pecivo: "var(--butter)",
  ovoce: "var(--rose)",
  zelenina: "var(--mint-deep)",
  napoje: "var(--sky)",
  drogerie: "var(--lavender)",
  ukoly: "var(--lavender)",
};

export function budgetCategoryColors(key: string): string {
  return categoryColors[key] ?? "var(--text-soft)";
}

export interface Spend {
  total: number;
  byCategory: Record<string, number>;
}

/** What the items cost together, and in each category. */
export function spendByCategory(items: readonly ListItem[]): Spend {
  const spend: Spend = { total: 0, byCategory: {} };
  for (const item of items) {
    const price = itemPrice(item) ?? 0;
    if (price <= 0) continue;
    const key = categoryOf(item);
    spend.total += price;
    spend.byCategory[key] = (spend.byCategory[key] ?? 0) + price;
  }
  return spend;
}

export function addSpendToCategory(
  spent: readonly BudgetCategory[],
  key: string,
  amount: number,
  categories: readonly ItemCategory[],
): BudgetCategory[] {
  if (!(amount > 0)) return [...spent];
  if (spent.some((entry) => entry.key === key)) {
    return spent.map((entry) =>
      entry.key === key ? { ...entry, spent: entry.spent + amount } : entry,
    );
  }
  const name = categories.find((category) => category.key === key)?.name ?? key;
  return [...spent, { key, name, spent: amount, color: budgetCategoryColors(key) }];
}

const noBudget: Budget = { limit: 0, spent: 0, month: "" };

/** Puts the running month among the closed ones and starts the given one with nothing spent. */
export function resetMonth(state: AppState, now: Date, month = monthTitle(now)): StateChange {
  const { limit, spent, month: label } = { ...noBudget, ...state.budget };
  const closed = { month: label || monthTitle(now), limit, spent };
  const isWorthKeeping = limit > 0 || spent > 0;
  const others = state.budgetHistory.filter((record) => record.month !== closed.month);
  return {
    state: {
      ...state,
      budget: { ...noBudget, ...state.budget, spent: 0, month },
      budgetCategories: [],
      budgetHistory: isWorthKeeping ? [closed, ...others] : state.budgetHistory,
    },
    ops: [makeSingletonOp("budget", "resetMonth", { month })],
  };
}

/** Closes the month when the calendar has moved on, whoever notices first. */
export function rolloverIfNeeded(state: AppState, now: Date): StateChange {
  const month = monthTitle(now);
  if (state.budget.month === month) return { state };
  if (state.budget.month) return resetMonth(state, now);
  return { state: { ...state, budget: { ...noBudget, ...state.budget, month } } };
}

/** Adds what was spent to the month of that day. */
export function addExpense(state: AppState, { total, byCategory }: Spend, now: Date): StateChange {
  if (!(total > 0)) return { state };
  const { state: current, ops = [] } = rolloverIfNeeded(state, now);
  return {
    state: {
      ...current,
      budget: { ...current.budget, spent: current.budget.spent + total },
      budgetCategories: Object.entries(byCategory).reduce(
        (spent, [key, amount]) => addSpendToCategory(spent, key, amount, current.categories),
        current.budgetCategories,
      ),
    },
    ops: [...ops, makeSingletonOp("budget", "addExpense", { amount: total })],
  };
}
