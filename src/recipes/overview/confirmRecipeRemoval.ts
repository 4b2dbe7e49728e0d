/*
 * Asks before removing a recipe, with wording that depends on sharedBy. Both cases call
 * removeRecipe, which drops just the user's share of someone else's recipe and puts the user's own
 * in the trash.
 */
import { askToConfirm } from "../../shell/askToConfirm";
import type { Recipe } from "../../state/types";
import { recipeOperations } from "../recipeOperations";

export async function confirmRecipeRemoval({ id, name, sharedBy }: Recipe): Promise<void> {
  const texts = sharedBy
    ? {
        title: "Skrýt sdílený recept",
        text: `Recept „${name}“ ti sdílí ${sharedBy}. Odebere se jen u tebe, ostatním zůstane.`,
        confirm: "Skrýt",
      }
    : {
        title: "Odstranit recept",
        text: `Opravdu odstranit recept „${name}“? Tato akce je nevratná.`,
        confirm: "Odstranit",
      };
  if (await askToConfirm({ ...texts, deletes: true })) recipeOperations.removeRecipe(id);
}
