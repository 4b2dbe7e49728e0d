import { atom } from "jotai";

interface RecipeRequest {
  /** Null for a new recipe. */
  recipeId: string | null;
  /** Asks at once whether to delete it. */
  confirm?: boolean;
  /** Runs once it is gone. */
  after?: () => void;
}

export const recipeDialogAtom = atom<RecipeRequest | null>(null);
