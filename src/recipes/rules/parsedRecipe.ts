import type { Refusal } from "../../lists/rules/change";
import { otherCategory } from "../../state/listModel/categoryLevels";
import { parsedQtyText } from "../../state/listModel/quantity";
import type { AppState, Recipe, RecipeRow } from "../../state/types";
import type { StateChange } from "../../sync/pendingChanges";
import { isRecord } from "../../utils/isRecord";
import { nextSortOrder } from "../../utils/rowTree";
import { defaultRecipeEmoji, maxServings, minutesText } from "../recipeLabels";
import { addRecipe, editableRecipe, replaceRecipe } from "./recipeChanges";
import { ingredientKind, newRow, type RowKind, stepKind } from "./rowKinds";

/** A recipe as the AI has read it. It comes from outside, so no field is trusted. */
export interface ParsedRecipe {
  name?: unknown;
  emoji?: unknown;
  meal?: unknown;
  timeMinutes?: unknown;
  servings?: unknown;
  /** Entries of {name, quantity, unit, qty, category}. */
  ingredients?: unknown;
  /** Texts, or entries of {text}. */
  steps?: unknown;
}

const textOf = (value: unknown) =>
  typeof value === "string" || typeof value === "number" ? String(value).trim() : "";

const listOf = (value: unknown): unknown[] => (Array.isArray(value) ? value : []);

function countOf(value: unknown, max = Number.MAX_SAFE_INTEGER): number | null {
  const count = Math.round(Number(textOf(value)));
  return count >= 1 && count <= max ? count : null;
}

function quantityOf({ quantity, unit, qty }: Record<string, unknown>): string {
  const inParts = parsedQtyText({ quantity: textOf(quantity), unit: textOf(unit) });
  return inParts || parsedQtyText({ quantity: textOf(qty) });
}

function rowsOfParsed(parsed: ParsedRecipe, from = { ingredients: 0, steps: 0 }) {
  const ingredients = listOf(parsed.ingredients)
    .filter(isRecord)
    .filter(({ name }) => textOf(name))
    .map((entry, index) =>
      newRow(ingredientKind, {
        name: textOf(entry.name),
        qty: quantityOf(entry),
        category: textOf(entry.category) || otherCategory,
        sortOrder: from.ingredients + index,
      }),
    );
  const steps = listOf(parsed.steps).flatMap((entry, index) => {
    const text = textOf(isRecord(entry) ? entry.text : entry);
    return text ? newRow(stepKind, { text, sortOrder: from.steps + index }) : [];
  });
  return { ingredients, steps };
}

function createOpsOfRows(
  recipe: Pick<Recipe, "id" | "serverId">,
  { ingredients, steps }: Pick<Recipe, "ingredients" | "steps">,
) {
  return [
    ...ingredients.flatMap((row) => ingredientKind.createOps(recipe, row)),
    ...steps.flatMap((row) => stepKind.createOps(recipe, row)),
  ];
}

export function createFromParsed(
  state: AppState,
  parsed: ParsedRecipe,
  now: Date,
): StateChange & { id: string } {
  const rows = rowsOfParsed(parsed);
  const emoji = textOf(parsed.emoji);
  const timeMinutes = countOf(parsed.timeMinutes);
  const fields = {
    name: textOf(parsed.name) || "Nový recept",
    emoji: emoji || defaultRecipeEmoji,
    meal: textOf(parsed.meal) || null,
    timeMinutes,
    time: minutesText(timeMinutes),
    servings: countOf(parsed.servings, maxServings),
    styleByUser: Boolean(emoji),
    ...rows,
  };
  const { ops = [], ...created } = addRecipe(state, fields, now);
  return { ...created, ops: [...ops, ...createOpsOfRows({ id: created.id }, rows)] };
}

/** Deletions leave gaps, so the count alone may lie in the middle of the level. */
function endOf<Row extends RecipeRow>({ tree, rowsOf }: RowKind<Row>, recipe: Recipe): number {
  return Math.max(rowsOf(recipe).length, nextSortOrder(tree.children(rowsOf(recipe))));
}

export function appendParsed(
  state: AppState,
  recipeId: string,
  parsed: ParsedRecipe,
): (StateChange & { added: { ingredients: number; steps: number } }) | Refusal {
  const recipe = editableRecipe(state, recipeId);
  if (typeof recipe === "string") return recipe;
  const rows = rowsOfParsed(parsed, {
    ingredients: endOf(ingredientKind, recipe),
    steps: endOf(stepKind, recipe),
  });
  const added = { ingredients: rows.ingredients.length, steps: rows.steps.length };
  if (!added.ingredients && !added.steps) return { state, added };
  return {
    added,
    state: replaceRecipe(state, {
      ...recipe,
      ingredients: [...recipe.ingredients, ...rows.ingredients],
      steps: [...recipe.steps, ...rows.steps],
    }),
    ops: createOpsOfRows(recipe, rows),
  };
}
