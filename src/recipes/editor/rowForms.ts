import { categoryOf } from "../../state/listModel/categoryLevels";
import { quantityFields, quantityOfFields } from "../../state/listModel/quantity";
import { normalizePhotoRefs } from "../../state/photoRefs";
import { stepTree } from "../../state/recipeTrees";
import type { RecipeIngredient, RecipeStep } from "../../state/types";

export function ingredientFormOf(row: RecipeIngredient | null) {
  return {
    name: row?.name ?? "",
    category: categoryOf(row ?? {}),
    ...quantityFields(row?.qty),
    notes: row?.notes ?? "",
    photos: normalizePhotoRefs(row?.photos),
  };
}

export type IngredientForm = ReturnType<typeof ingredientFormOf>;

/** The fields to write. A quantity such as "špetka" survives unless amount or unit were changed. */
export function ingredientPatch(form: IngredientForm, changed: Partial<IngredientForm>) {
  const { name, amount, unit, ...rest } = changed;
  return {
    ...rest,
    ...(name !== undefined && { name: name.trim() }),
    ...((amount ?? unit) !== undefined && { qty: quantityOfFields(form) }),
  };
}

/** The number on a step's badge; a sub-step has that of its top-level step. */
export function stepNumber(steps: readonly RecipeStep[], step: RecipeStep): number {
  const parent = stepTree.liveById(steps, step.parentId);
  return parent ? stepNumber(steps, parent) : stepTree.children(steps).indexOf(step) + 1;
}
