/*
 * Sets a recipe's lock and names the new state in a toast, but only when the operation succeeded.
 */
import { showToast } from "../../state/toast";
import { recipeOperations } from "../recipeOperations";

export function setLockedTelling(recipeId: string, locked: boolean): void {
  if (recipeOperations.setRecipeLocked(recipeId, locked).ok) {
    showToast(locked ? "Recept zamčen" : "Recept odemčen");
  }
}
