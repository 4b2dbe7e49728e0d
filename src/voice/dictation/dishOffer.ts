import { recipeOperations } from "../../recipes/recipeOperations";
import type { ParsedDish } from "../../state/dictationPreview";
import { showToast } from "../../state/toast";

/** A toast action that saves the dishes which are no recipes yet; null when there are none. */
export function saveDishesAction(dishes: readonly ParsedDish[]) {
  const fresh = dishes.filter(({ fromSaved, ingredients }) => !fromSaved && ingredients.length);
  const [first] = fresh;
  if (!first) return null;
  return {
    label: fresh.length > 1 ? "Uložit recepty" : "Uložit recept",
    onClick() {
      for (const { dish, servings, ingredients } of fresh) {
        recipeOperations.createFromParsed({ name: dish, servings, ingredients });
      }
      showToast(
        fresh.length > 1
          ? `Uloženo ${fresh.length} receptů ✨`
          : `Recept „${first.dish}" uložen ✨`,
      );
    },
  };
}
