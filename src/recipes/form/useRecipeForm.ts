import { useNavigation } from "../../shell/navigation/useNavigation";
import { changedEdits, isEdited, useEdits } from "../../shell/useEdits";
import { showToast } from "../../state/toast";
import type { Recipe } from "../../state/types";
import { withoutClearFlags } from "../../sync/recordOps";
import { type NewMealType, useMealTypes } from "../mealTypes";
import { recipeOperations } from "../recipeOperations";
import { type RecipeEdits, type RecipeForm, recipeFormOf, recipePatchOf } from "./recipeForm";

/** The working copy of a recipe, or of a new one, for the two sheets and the dialog. */
export function useRecipeForm(recipe: Recipe | null, start?: RecipeEdits) {
  const { navigate } = useNavigation();
  const { mealTypes, add } = useMealTypes();
  const stored = recipeFormOf(recipe);
  const { edits, toSave, edit, saveOnce } = useEdits<RecipeForm>(start, stored);
  const form = { ...stored, ...edits };
  const name = form.name.trim();

  const update = (recipe: Recipe) => {
    const patch = recipePatchOf(recipe, changedEdits(stored, toSave));
    const { ok } = recipeOperations.updateRecipe(recipe.id, patch);
    if (ok) showToast(`Recept „${name}" upraven ✓`);
    return ok;
  };

  const create = () => {
    const id = recipeOperations.addRecipe(withoutClearFlags(recipePatchOf(null, form)));
    showToast(`Recept „${name}" vytvořen ✨`);
    navigate("recipeDetail", { id });
    return true;
  };

  return {
    form,
    edits,
    isChanged: isEdited(stored, edits),
    edit,
    editStyle: (change: RecipeEdits) => edit({ ...change, styleByUser: true }),
    mealTypes,

    /** Creates a meal type and selects it. False for a blank label. */
    addMealType(type: NewMealType): boolean {
      const meal = add(type);
      if (meal) edit({ meal });
      return meal !== null;
    },

    /** Writes the form once, and opens a new recipe. When it returns false, a toast says why. */
    save(): boolean {
      if (name) return saveOnce(recipe ? () => update(recipe) : create);
      showToast("Zadej název receptu");
      return false;
    },
  };
}

export type RecipeFormState = ReturnType<typeof useRecipeForm>;
