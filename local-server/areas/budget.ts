import { z } from "zod";
import { roundMoney } from "../../src/utils/roundMoney.ts";
import { ofAccount, table, upsert } from "../database.ts";
import { text } from "../fields.ts";
import { type Area, type Context, operation } from "../operation.ts";

const budgetModel = z.object({ limit: z.number(), spent: z.number(), month: text });
type Budget = z.output<typeof budgetModel>;

export const budgets = table<Budget & { userId: string }>()("budgets", { userId: ofAccount });

function changeBudget({ db, caller }: Context, change: (budget: Budget) => Partial<Budget>): void {
  const { userId } = caller;
  const current = budgets(db).find("userId", userId) ?? { limit: 0, spent: 0, month: "" };
  upsert(budgets(db), "userId", { ...current, ...change(current), userId });
}

export const budget: Area = {
  name: "budgets",
  operations: {
    GetMyBudget: operation({}, (_, { db, caller }) => ({
      budget: budgets(db).find("userId", caller.userId) ?? null,
    })),

    UpsertBudget: operation({ model: budgetModel }, ({ model }, context) =>
      changeBudget(context, () => model),
    ),

    AddExpense: operation({ model: z.object({ amount: z.number() }) }, ({ model }, context) =>
      changeBudget(context, ({ spent }) => ({ spent: roundMoney(spent + model.amount) })),
    ),

    ResetMonth: operation({ model: z.object({ month: text }) }, ({ model }, context) =>
      changeBudget(context, () => ({ spent: 0, month: model.month })),
    ),
  },
};
