import { isMonthBefore } from "../state/budgetMonth";
import type { AppState, Budget } from "../state/types";
import type { ServerSnapshot } from "./snapshot";
import type { SyncOp } from "./syncOp";

/**
 * Whether the server lacks a budget that the device has. A record without a month was started by an
 * expense alone, so it knows nothing of the limit and spend from before the account existed.
 */
export function isAheadOfServer(local: Omit<Budget, "month">, server: Budget | null): boolean {
  if (server?.month) return false;
  return local.limit > (server?.limit ?? 0) || local.spent > (server?.spent ?? 0);
}

/**
 * A limit and a new month overwrite the server's spend, to which other devices may have added.
 * Returns the operation as it should be sent now, or null when there is nothing left to send.
 */
export async function rebaseBudgetOp(
  op: SyncOp,
  getMyBudget: () => Promise<Budget | null>,
): Promise<SyncOp | null> {
  const { action = "upsert", rollover, month, spent } = op.payload;
  if (op.entity !== "budget" || action === "addExpense") return op;
  const server = await getMyBudget();
  if (!server) return op;
  if (rollover) return isMonthBefore(server.month, String(month)) ? op : null;
  if (action === "resetMonth") return isMonthBefore(String(month), server.month) ? null : op;
  const current = server.month
    ? { spent: server.spent, month: server.month }
    : { spent: Math.max(server.spent, Number(spent) || 0) };
  return { ...op, payload: { ...op.payload, ...current } };
}

type BudgetMerge = (state: AppState, server: Budget | null) => AppState;

let budgetMerge: BudgetMerge | undefined;

/** Merging the budget can close a month and award a badge, which is the work of a higher layer. */
export function setBudgetMerge(merge: BudgetMerge): void {
  budgetMerge = merge;
}

/** The tree with the snapshot's budget, which may lack what was sent during the fetch. */
export function takeBudget(
  state: AppState,
  { budget }: ServerSnapshot,
  sent: readonly SyncOp[],
): AppState {
  const isStale = sent.some((op) => op.entity === "budget");
  return budgetMerge && budget !== undefined && !isStale ? budgetMerge(state, budget) : state;
}
