/*
 * Binds a recipe to its CSV and print exports, which run when called. Both use the categories of
 * the render that made them; print also needs the meal types.
 */
import { useCategoryMap } from "../../catalogue/useCategories";
import { exportRecipeCsv, printRecipe } from "../../lists/export/cartExport";
import type { Exporters } from "../../lists/export/exportKinds";
import type { Recipe } from "../../state/types";
import { useMealTypes } from "../mealTypes";

export function useRecipeExporters(): (recipe: Recipe) => Exporters {
  const categories = useCategoryMap();
  const { mealTypes } = useMealTypes();
  return (recipe) => ({
    csv: () => exportRecipeCsv(recipe, categories),
    print: () => printRecipe(recipe, categories, mealTypes),
  });
}
