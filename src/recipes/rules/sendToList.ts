import { raiseCounter } from "../../insights/achievements";
import { addItems } from "../../lists/rules/addItems";
import { categoryOf } from "../../state/listModel/categoryLevels";
import { recipeTopIngredients } from "../../state/recipeTrees";
import type { AppState, Recipe } from "../../state/types";
import { recipeServings } from "../recipeLabels";
import { scaleQty } from "./quantities";

interface Sending {
  recipe: Recipe;
  servings: number | null;
  listId: string;
}

/** Adds the top-level ingredients to a list and counts one use of a recipe, in one change. */
export function sendToList(state: AppState, { recipe, servings, listId }: Sending, now: Date) {
  const factor = servings && servings >= 1 ? servings / recipeServings(recipe) : 1;
  const items = recipeTopIngredients(recipe).map((row) => ({
    name: row.name,
    qty: scaleQty(row.qty, factor),
    category: categoryOf(row),
    ...(row.notes ? { notes: row.notes } : {}),
  }));
  const change = addItems(state, listId, items);
  if (typeof change === "string") return change;
  return { ...change, ...raiseCounter(change.state, "recipeUses", 1, now) };
}
