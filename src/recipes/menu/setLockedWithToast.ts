/*
 * Sets a recipe's lock and confirms the new state with a toast; a refused change shows none here.
 */
import { showToast } from "../../state/toast";
import { recipeOperations } from "../recipeOperations";

export function setLockedWithToast(recipeId: string, locked: boolean): void {
  if (recipeOperations.setRecipeLocked(recipeId, locked).ok) {
    showToast(locked ? "Recept zamčen" : "Recept odemčen");
  }
}
