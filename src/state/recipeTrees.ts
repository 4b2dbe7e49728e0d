import { createRowTree } from "../utils/rowTree";
import type { Recipe, RecipeIngredient, RecipeStep } from "./types";

// Unlike a list item, a recipe row without a live parent stays visible, as a top-level row.
export const ingredientTree = createRowTree<RecipeIngredient>({ orphans: "rise" });
export const stepTree = createRowTree<RecipeStep>({ orphans: "rise" });

export const recipeTopIngredients = ({ ingredients }: Pick<Recipe, "ingredients">) =>
  ingredientTree.children(ingredients);

export const recipeTopSteps = ({ steps }: Pick<Recipe, "steps">) => stepTree.children(steps);
