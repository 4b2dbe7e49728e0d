/*
 * Turns the recipes into what an overview shows: filtered by the chosen meal, then split into
 * folder groups and unfiled ones. The chosen meal and the folded folders are local state, so they
 * last as long as the component that uses the hook. Covers and meal filters come from all recipes,
 * not just the filtered ones.
 */
import { useState } from "react";
import { useFolders } from "../../lists/useFolders";
import { usePhotoSources } from "../../photos/usePhotoSources";
import { photoRefIds } from "../../state/photoRefs";
import type { Recipe } from "../../state/types";
import { toggled } from "../../utils/toggled";
import { allMealsChip, useMealTypes, withUnknownMeals } from "../mealTypes";
import { useRecipes } from "../useRecipes";

/**
 * The first photo is the cover; a recipe without photos gives undefined.
 */
const coverIdOf = ({ photos }: Recipe) => photoRefIds(photos)[0];

/** The recipes of an overview: filtered by meal and grouped by folder, with their cover photos. */
export function useRecipeOverview(photoWarning: string) {
  const { recipes } = useRecipes();
  const { mealTypes } = useMealTypes();
  const { folders } = useFolders();
  const [meal, setMeal] = useState(allMealsChip.key);
  // Holds the closed folders, so a new folder starts open.
  const [foldedIds, setFoldedIds] = useState<ReadonlySet<string>>(new Set());
  // Recipes without a cover add nothing to the list. Changing the meal filter doesn't change which
  // photos are asked for.
  const covers = usePhotoSources(
    recipes.flatMap((recipe) => coverIdOf(recipe) ?? []),
    photoWarning,
  );

  const shown = meal === allMealsChip.key ? recipes : recipes.filter((each) => each.meal === meal);
  // Taken before filtering, or choosing one meal would remove the filters for unknown meals of the
  // other recipes.
  const usedMeals = recipes.map((recipe) => recipe.meal);
  // Folders with no shown recipe are left out. A recipe whose folderId matches no folder counts as
  // unfiled, so it stays visible.
  return {
    recipes,
    shown,
    folders,
    mealTypes,
    meals: withUnknownMeals([allMealsChip, ...mealTypes], usedMeals),
    meal,
    setMeal,
    groups: folders
      .map((folder) => ({
        folder,
        recipes: shown.filter(({ folderId }) => folderId === folder.id),
        open: !foldedIds.has(folder.id),
        toggle: () => setFoldedIds((ids) => toggled(ids, folder.id)),
      }))
      .filter((group) => group.recipes.length > 0),
    unfiled: shown.filter(({ folderId }) => !folders.some(({ id }) => id === folderId)),
    coverOf: (recipe: Recipe): string | undefined => covers[coverIdOf(recipe) ?? ""],
  };
}
