import { categoryMap, shownCategoryOf } from "../catalogue/categories";
import { isMonthBefore, monthTitle } from "../state/budgetMonth";
import { categoryOf } from "../state/listModel/categoryLevels";
import { childItems, type Items, liveItems } from "../state/listModel/itemTree";
import { itemPrice } from "../state/listModel/listTotals";
import type {
  AppState,
  Budget,
  BudgetCategory,
  ItemCategory,
  ListItem,
  Prefs,
} from "../state/types";
import type { StateChange } from "../sync/pendingChanges";
import { makeSingletonOp, type SyncOp } from "../sync/syncOp";
import { roundMoney } from "../utils/roundMoney";

/** These strings are stored with the entries; budgetColors.css defines the variables. */
const budgetCategoryColors: Partial<Record<string, string>> = {
  mlecne: "var(--mint)",
  maso: "var(--peach)",
  pecivo: "var(--butter)",
  ovoce: "var(--rose)",
  zelenina: "var(--mint-deep)",
  napoje: "var(--sky)",
  drogerie: "var(--lavender)",
  ukoly: "var(--lavender)",
};

export interface Spend {
  total: number;
  byCategory: Record<string, number>;
}

/** The live items whose own price counts. A parent may only show the sum of its sub-items. */
export function paidItems(items: Items, prefs: Partial<Prefs>): readonly ListItem[] {
  const live = liveItems(items);
  if (prefs.subItems === false || !prefs.subItemsPriceInParent) return live;
  return live.filter((item) => childItems(items, item.id).length === 0);
}

/** What the items cost together, and in each category. */
export function spendByCategory(items: readonly ListItem[]): Spend {
  const spend: Spend = { total: 0, byCategory: {} };
  for (const item of items) {
    const price = itemPrice(item) ?? 0;
    if (price <= 0) continue;
    const key = categoryOf(item);
    spend.total = roundMoney(spend.total + price);
    spend.byCategory[key] = roundMoney((spend.byCategory[key] ?? 0) + price);
  }
  return spend;
}

function addSpendToCategory(
  spent: BudgetCategory[],
  key: string,
  amount: number,
  categories: Readonly<Record<string, ItemCategory>>,
): BudgetCategory[] {
  if (!(amount > 0)) return spent;
  if (spent.some((entry) => entry.key === key)) {
    return spent.map((entry) =>
      entry.key === key ? { ...entry, spent: roundMoney(entry.spent + amount) } : entry,
    );
  }
  const name = categories[key]?.name ?? key;
  const color = budgetCategoryColors[key] ?? "var(--text-soft)";
  return [...spent, { key, name, spent: roundMoney(amount), color }];
}

/** The stored budget, which may lack fields, over the defaults. */
export function normalizeBudget(budget: Partial<Budget> | null | undefined): Budget {
  return {
    ...budget,
    limit: budget?.limit ?? 0,
    spent: budget?.spent ?? 0,
    month: budget?.month ?? "",
  };
}

/** Puts the current month into the history and starts the given one, on this device only. */
export function closeMonth(state: AppState, now: Date, nextMonth: string): AppState {
  const budget = normalizeBudget(state.budget);
  const month = budget.month || monthTitle(now);
  // "Nový měsíc" can close the same month more than once.
  const earlier = state.budgetHistory.find((record) => record.month === month);
  const closed = {
    month,
    limit: budget.limit,
    spent: roundMoney((earlier?.spent ?? 0) + budget.spent),
  };
  return {
    ...state,
    budget: { ...budget, spent: 0, month: nextMonth },
    budgetCategories: [],
    budgetHistory:
      budget.limit > 0 || budget.spent > 0
        ? [closed, ...state.budgetHistory.filter((record) => record !== earlier)]
        : state.budgetHistory,
  };
}

/** A rollover is not sent when another device has started that month on the server already. */
export function resetMonthOp(month: string, rollover: boolean): SyncOp {
  // Written also when false: the queue merges two resets in a row into one payload.
  return makeSingletonOp("budget", "resetMonth", { month, rollover });
}

export function upsertOp({ limit, spent, month }: Budget): SyncOp {
  return makeSingletonOp("budget", "upsert", { limit, spent, month });
}

/** The month tells an expense that is sent too late from one of the month that the server is in. */
export function expenseOp(amount: number, month: string): SyncOp {
  return makeSingletonOp("budget", "addExpense", { amount, month });
}

/** The user starts a new month by hand. */
export function resetMonth(state: AppState, now: Date, month = monthTitle(now)): StateChange {
  return { state: closeMonth(state, now, month), ops: [resetMonthOp(month, false)] };
}

export function ensureMonth(state: AppState, now: Date): StateChange {
  const budget = normalizeBudget(state.budget);
  if (budget.month) return { state };
  return { state: { ...state, budget: { ...budget, month: monthTitle(now) } } };
}

/** Closes the month when the calendar has moved on. Never backwards: clocks and zones differ. */
export function rolloverIfNeeded(state: AppState, now: Date): StateChange {
  const { month } = normalizeBudget(state.budget);
  const thisMonth = monthTitle(now);
  if (!month || !isMonthBefore(month, thisMonth)) return ensureMonth(state, now);
  return { state: closeMonth(state, now, thisMonth), ops: [resetMonthOp(thisMonth, true)] };
}

/** What is spent as of that day, also when the past month has not been closed yet. */
export function spentThisMonth({ month, spent }: Budget, now: Date): number {
  return month && isMonthBefore(month, monthTitle(now)) ? 0 : spent;
}

export function setLimit(state: AppState, limit: number, now: Date): StateChange {
  const { state: current, ops = [] } = rolloverIfNeeded(state, now);
  const budget = { ...normalizeBudget(current.budget), limit: roundMoney(limit) };
  return { state: { ...current, budget }, ops: [...ops, upsertOp(budget)] };
}

/** Adds what was spent to the month of that day. */
export function addExpense(state: AppState, { total, byCategory }: Spend, now: Date): StateChange {
  const amount = roundMoney(total);
  if (!(amount > 0)) return { state };
  const { state: current, ops = [] } = rolloverIfNeeded(state, now);
  const budget = normalizeBudget(current.budget);
  const categories = categoryMap(current.categories, current.mapSymbols);
  return {
    state: {
      ...current,
      budget: { ...budget, spent: roundMoney(budget.spent + amount) },
      budgetCategories: Object.entries(byCategory).reduce(
        (spent, [category, part]) =>
          addSpendToCategory(spent, shownCategoryOf({ category }, categories), part, categories),
        current.budgetCategories,
      ),
    },
    ops: [...ops, expenseOp(amount, budget.month)],
  };
}
