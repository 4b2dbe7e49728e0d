/*
 * Lets administrators choose the AI model and the prompt, and reports how much the AI operations
 * are used. An area passed through metered stores one row for each answered call of a signed-in
 * user, together with the model and prompt chosen at that moment. The usage report groups the rows
 * of the current month by user, and then by operation, model and prompt.
 */
import { z } from "zod";
import { type Database, ofAccount, table, upsert } from "../database.ts";
import { type Area, type Context, type Operation, operation } from "../operation.ts";
import { accounts } from "../records/accounts.ts";
import { forbidden } from "../refusal.ts";

// The choice is stored and reported, but this server answers by its rules whatever is chosen.
const models = [
  { id: "local-rules", label: "Místní pravidla" },
  { id: "qwen3.7-plus", label: "Kvalitní" },
];
const prompts = [
  { id: "v1", label: "Původní", characters: 10325 },
  { id: "v2", label: "Kratší", characters: 7826 },
  { id: "v3", label: "Optimalizovaná", characters: 10325 },
];

/**
 * The unique name leaves room for one model and one prompt, so a new choice replaces the old one.
 */
const choices = table<{ name: "model" | "prompt"; value: string }>()("aiChoices", {
  name: "unique",
});

/**
 * The default applies until a model is first chosen, as no row exists before that.
 */
const chosenModel = (db: Database) => choices(db).find("name", "model")?.value ?? "local-rules";
const chosenPrompt = (db: Database) => choices(db).find("name", "prompt")?.value ?? "v3";

interface AiCall {
  userId: string;
  /** "YYYY-MM". */
  period: string;
  operation: string;
  model: string;
  /**
   * Null for operations other than ParseCartItems, the one that is counted with a prompt.
   */
  promptVersion: string | null;
}

const aiCalls = table<AiCall>()("aiCalls", { userId: ofAccount, period: "index" });

/**
 * The Swedish format is "YYYY-MM-DD" in local time, so its first seven characters are the month.
 * Writing and reporting both use this function, which keeps their keys equal.
 */
const periodOf = (date: Date) => date.toLocaleDateString("sv-SE").slice(0, 7);

/**
 * Operations not listed here are counted under their own names.
 */
const reportNames: Record<string, string> = {
  SuggestItemCategory: "Category",
  SuggestIcon: "Icon",
};

/** The same area, with every answered call counted in the operator's usage report. */
export function metered(area: Area): Area {
  const counting = ([name, run]: [string, Operation]): [string, Operation] => [
    name,
    (body, context) => {
      const { db, caller } = context;
      // Runs first, so a call that throws is not counted.
      const reply = run(body, context);
      // Without a caller there is no account to put the call on.
      if (!caller) return reply;
      aiCalls(db).add({
        userId: caller.userId,
        period: periodOf(new Date()),
        operation: reportNames[name] ?? name,
        model: chosenModel(db),
        promptVersion: name === "ParseCartItems" ? chosenPrompt(db) : null,
      });
      return reply;
    },
  ];
  // The copy keeps the area's name and other fields; just the operations are wrapped.
  return { ...area, operations: Object.fromEntries(Object.entries(area.operations).map(counting)) };
}

/** Groups of calls with the same key, the largest first. */
function grouped(calls: AiCall[], keyOf: (call: AiCall) => string): [AiCall, ...AiCall[]][] {
  // The type promises at least one call in a group, so the report can read the first one without a
  // check.
  const groups = new Map<string, [AiCall, ...AiCall[]]>();
  for (const call of calls) {
    const group = groups.get(keyOf(call));
    if (group) group.push(call);
    else groups.set(keyOf(call), [call]);
  }
  // Groups of equal size stay in the order in which their first calls came.
  return [...groups.values()].sort((one, other) => other.length - one.length);
}

function usageReport(db: Database) {
  const now = new Date();
  const calls = aiCalls(db).where("period", periodOf(now));
  const total = (group: AiCall[]) => ({ calls: group.length, costCzk: 0 });
  return {
    periodLabel: now.toLocaleDateString("cs-CZ", { month: "long", year: "numeric" }),
    ...total(calls),
    users: grouped(calls, (call) => call.userId).map((own) => ({
      userId: own[0].userId,
      label: accounts(db).find("userId", own[0].userId)?.name,
      ...total(own),
      slices: grouped(own, (call) => `${call.operation} ${call.model} ${call.promptVersion}`).map(
        (slice) => {
          // The first call speaks for the whole slice, since all three values are part of the key.
          const { operation, model, promptVersion } = slice[0];
          return { operation, model, promptVersion, ...total(slice) };
        },
      ),
    })),
  };
}

/**
 * A preview of an administrator's account has no administrator's rights. GetAdminAccess reports
 * this as false, where the other operations refuse.
 */
const isAdmin = ({ caller, isPreview }: Context) => caller.isAdmin && !isPreview;

const adminOperation: typeof operation = (shape, run) =>
  operation(shape, (body, context) => {
    // Comes before run, so a refused caller neither reads nor changes a setting.
    if (!isAdmin(context)) throw forbidden();
    return run(body, context);
  });

const modelSettings = (db: Database) => ({ models, selectedModelId: chosenModel(db) });
const promptSettings = (db: Database) => ({ prompts, selectedPromptId: chosenPrompt(db) });
/**
 * Limits the choice to the ids listed above, so an unknown one can't be stored.
 */
const idOf = (options: { id: string }[]) => z.enum(options.map((option) => option.id));

export const admin: Area = {
  name: "admin",
  operations: {
    GetAdminAccess: operation({}, (_, context) => ({ isAdmin: isAdmin(context) })),
    GetAiModelSettings: adminOperation({}, (_, { db }) => modelSettings(db)),
    GetParsePromptSettings: adminOperation({}, (_, { db }) => promptSettings(db)),
    GetAiUsage: adminOperation({}, (_, { db }) => usageReport(db)),

    SetAiModel: adminOperation({ modelId: idOf(models) }, ({ modelId }, { db }) => {
      upsert(choices(db), "name", { name: "model", value: modelId });
      return modelSettings(db);
    }),

    SetParsePrompt: adminOperation({ promptId: idOf(prompts) }, ({ promptId }, { db }) => {
      upsert(choices(db), "name", { name: "prompt", value: promptId });
      return promptSettings(db);
    }),
  },
};
