import { useMemo } from "react";
import { sortLists } from "../state/listOrder";
import type { Recipe } from "../state/types";
import { useAppState } from "../state/useAppState";
import { recipeOperations } from "./recipeOperations";
import { findRecipe } from "./rules/recipeChanges";

/** The recipes outside the trash, newest first, with their operations. */
export function useRecipes() {
  const stored = useAppState((state) => state.recipes);
  return useMemo(() => ({ ...recipeOperations, recipes: sortLists(stored) }), [stored]);
}

/** One recipe; changes of the others cause no re-render. */
export function useRecipe(id: string | null | undefined): Recipe | null {
  return useAppState((state) => findRecipe(state, id));
}
