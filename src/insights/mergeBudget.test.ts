import { describe, expect, it } from "vitest";
import { defaultAppState } from "../state/defaultAppState";
import type { Budget } from "../state/types";
import { rebaseBudgetOp } from "../sync/budgetSync";
import type { SyncOp } from "../sync/syncOp";
import { expenseOp, resetMonthOp, upsertOp } from "./budget";
import { mergeBudget } from "./mergeBudget";

const november = "Listopad 2026";
const december = "Prosinec 2026";
const budget = (limit: number, spent: number, month: string): Budget => ({ limit, spent, month });

function merge(local: Budget, server: Budget | null, queue: SyncOp[] = []) {
  const budgetCategories = [{ key: "maso", name: "Maso", spent: local.spent }];
  const state = { ...defaultAppState, budget: local, budgetCategories };
  const merged = mergeBudget(state, server, queue, new Date(2026, 11, 2));
  return { ...merged, sent: merged.queue.map((op) => op.payload) };
}

describe("merging the server's budget", () => {
  it.each([
    ["the same month", budget(1, 2, december), budget(9, 8, december), budget(9, 8, december)],
    ["a new device", budget(0, 0, ""), budget(9, 8, november), budget(9, 8, november)],
    ["no month on the server", budget(0, 2, december), budget(0, 8, ""), budget(0, 8, december)],
    ["nothing on either side", budget(0, 0, december), null, budget(0, 0, december)],
  ])("with %s closes and sends nothing", (_, local, server, expected) => {
    const { state, sent } = merge(local, server);
    expect([state.budget, state.budgetHistory, sent]).toEqual([expected, [], []]);
  });

  it("closes the local month when the server has a later one", () => {
    const server = budget(6000, 800, december);
    const { state, sent, newBadges } = merge(budget(5000, 4200, november), server);
    expect(state).toMatchObject({
      budget: server,
      budgetHistory: [budget(5000, 4200, november)],
      budgetCategories: [],
    });
    expect(newBadges.map(({ name }) => name)).toEqual(["Šetřílek"]);
    expect(sent).toEqual([]);
  });

  it("keeps the local month and spend when the server has an earlier one", () => {
    const { state, sent } = merge(budget(5000, 300, december), budget(6000, 4200, november));
    expect(state).toMatchObject({ budget: budget(6000, 300, december), budgetHistory: [] });
    expect(sent).toEqual([
      { action: "resetMonth", month: december, rollover: true },
      { action: "addExpense", amount: 300, month: december },
    ]);
  });

  it("tells the limit to a server that has only heard of the month", () => {
    const { state, sent } = merge(budget(5000, 300, december), budget(0, 300, december));
    expect(state.budget.limit).toBe(5000);
    expect(sent).toMatchObject([{ action: "upsert", limit: 5000 }]);
  });

  it("keeps the local budget while an operation waits", () => {
    const local = budget(5000, 500, december);
    expect(merge(local, budget(5000, 0, december), [expenseOp(500, december)]).state.budget).toBe(
      local,
    );
  });

  it.each([
    ["waits", null, [expenseOp(300, december)]],
    ["got there first", budget(0, 300, ""), []],
  ])("uploads a budget from before the account, when an expense %s", (_, server, queue) => {
    const local = budget(5000, 1500, december);
    const { state, sent } = merge(local, server, queue);
    expect(state.budget).toBe(local);
    expect(sent).toEqual([{ action: "upsert", ...local }]);
  });
});

describe("before sending", () => {
  const send = async (op: SyncOp, server: Budget | null) =>
    (await rebaseBudgetOp(op, async () => server))?.payload;

  it.each([
    [true, november, true],
    [true, "", true],
    [true, december, false],
    [true, "Leden 2027", false],
    [false, december, true],
    [false, "Leden 2027", false],
  ])(
    "a reset (rollover: %s) against the server's %j is sent: %s",
    async (rollover, month, sent) => {
      expect(Boolean(await send(resetMonthOp(december, rollover), budget(1, 800, month)))).toBe(
        sent,
      );
    },
  );

  it.each([
    [budget(1, 500, "Leden 2027"), budget(4000, 500, "Leden 2027")],
    [budget(0, 30, ""), budget(4000, 100, december)],
    [null, budget(4000, 100, december)],
  ])("a limit against the server's %j", async (server, expected) => {
    const payload = await send(upsertOp(budget(4000, 100, december)), server);
    expect(payload).toEqual({ action: "upsert", ...expected });
  });
});
