/*
 * Runs two card actions outside React: choosing a folder in a Framework7 action sheet, and
 * removing a recipe after a question. Both end in recipeOperations, which does the change.
 */
import { f7 } from "framework7-react";
import { folderButtons } from "../../lists/folderChoices";
import { askToConfirm } from "../../shell/askToConfirm";
import { showToast } from "../../state/toast";
import type { Folder, Recipe } from "../../state/types";
import { recipeOperations } from "../recipeOperations";

export function chooseRecipeFolder(recipe: Recipe, folders: readonly Folder[]): void {
  if (!folders.length) {
    showToast("Nejdřív založ složku v hlavním menu");
    return;
  }
  // The folder id may be null, which takes the recipe out of its folder.
  const move = (folderId: string | null) =>
    recipeOperations.moveRecipeToFolder(recipe.id, folderId);
  // A new sheet is created for each call, so it must be destroyed once closed, or its instances
  // would pile up.
  f7.actions
    .create({
      buttons: [...folderButtons(recipe, folders, move), { text: "Zrušit", color: "red" }],
      on: { closed: (sheet) => sheet.destroy() },
    })
    .open();
}

/**
 * A shared recipe and the user's own differ here only in wording. Nothing is removed unless the
 * user confirms.
 */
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
