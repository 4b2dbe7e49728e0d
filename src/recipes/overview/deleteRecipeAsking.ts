/*
 * Asks in words that fit the recipe's owner, then calls removeRecipe if the user agrees. That
 * operation itself tells a shared recipe from an own one, so the id is enough.
 */
import { askToConfirm } from "../../shell/askToConfirm";
import type { Recipe } from "../../state/types";
import { recipeOperations } from "../recipeOperations";

export async function deleteRecipeAsking({ id, name, sharedBy }: Recipe): Promise<void> {
  const question = sharedBy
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
  if (await askToConfirm({ ...question, deletes: true })) recipeOperations.removeRecipe(id);
}
