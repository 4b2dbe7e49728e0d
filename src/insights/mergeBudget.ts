import { isMonthBefore } from "../state/budgetMonth";
import type { AppState, Budget } from "../state/types";
import { isAheadOfServer } from "../sync/budgetSync";
import type { SyncOp } from "../sync/syncOp";
import { isOpInFlight } from "../sync/syncQueue";
import { roundMoney } from "../utils/roundMoney";
import { type Awarded, awardClosedMonth } from "./achievements";
import { closeMonth, expenseOp, normalizeBudget, resetMonthOp, upsertOp } from "./budget";

/**
 * Folds the server's budget (null when it has none) into the device's. The queue comes back as the
 * same array unless operations had to be queued.
 */
export function mergeBudget(
  state: AppState,
  server: Budget | null,
  queue: readonly SyncOp[],
  now: Date,
): Awarded & { queue: readonly SyncOp[] } {
  const local = normalizeBudget(state.budget);
  const isBudgetOp = (op: SyncOp) => op.entity === "budget";
  const unchanged = { state, queue, newBadges: [] };

  if (isAheadOfServer(local, server)) {
    // The whole record already holds what the waiting operations would add.
    const others = queue.filter((op) => !isBudgetOp(op) || isOpInFlight(op.id));
    return { ...unchanged, queue: [...others, upsertOp(local)] };
  }
  if (!server || queue.some(isBudgetOp)) return unchanged;

  // A limit cannot be removed, so a server without one has never been told of it.
  const limit = server.limit || local.limit;
  const isBehind = server.month !== "" && isMonthBefore(server.month, local.month);
  const budget = isBehind
    ? { ...server, limit, spent: local.spent, month: local.month }
    : { ...server, limit, spent: roundMoney(server.spent), month: server.month || local.month };

  const ops = [
    ...(isBehind ? [resetMonthOp(local.month, true)] : []),
    // The rollover zeroes the server's spend, and the next merge would take this month's with it.
    ...(isBehind && local.spent > 0 ? [expenseOp(local.spent, local.month)] : []),
    ...(limit === server.limit ? [] : [upsertOp(budget)]),
  ];
  const isAhead = local.month !== "" && isMonthBefore(local.month, server.month);
  const current = isAhead ? closeMonth(state, now, server.month) : state;
  return {
    ...awardClosedMonth(state, { ...current, budget }, now),
    queue: ops.length ? [...queue, ...ops] : queue,
  };
}
