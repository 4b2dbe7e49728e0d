import { atom } from "jotai";

interface RecipeRequest {
  /** Null for a new recipe. */
  recipeId: string | null;
  /** Opens directly on the delete confirmation. */
  confirm?: boolean;
  /** Runs after the removal. */
  after?: () => void;
}

export const recipeDialogAtom = atom<RecipeRequest | null>(null);
