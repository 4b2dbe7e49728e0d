import { showToast } from "../state/toast";
import type { Recipe } from "../state/types";
import { lockedText } from "./recipeOperations";

/** Whether the recipe's form may be opened. If not, a toast says why. */
export function mayEdit({ sharedBy, locked }: Recipe): boolean {
  if (sharedBy) showToast("Upravit může jen vlastník");
  else if (locked) showToast(lockedText);
  return !sharedBy && !locked;
}
