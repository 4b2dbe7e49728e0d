/*
 * Derives the texts and fallback values that show a recipe. Missing fields end in a default or an
 * empty text, so callers needn't check them.
 */
import { colorHex } from "../state/colors";
import type { Recipe } from "../state/types";
import { counted } from "../utils/counted";

export const defaultRecipeEmoji = "🍳";
export const maxServings = 50;
/**
 * Scaling a recipe without stated servings to 8 therefore doubles its quantities.
 */
const assumedServings = 4;

export const recipeEmoji = ({ emoji }: Pick<Recipe, "emoji">) => emoji || defaultRecipeEmoji;

export const recipeColor = ({ color }: Recipe) => colorHex(color);

/**
 * Zero counts as no time, which lets recipeTimeLabel fall back to the free text.
 */
export const minutesText = (minutes: number | null | undefined) =>
  minutes ? `${minutes} min` : "";

/**
 * The minutes win over the text when both are set.
 */
export const recipeTimeLabel = ({ timeMinutes, time }: Recipe) =>
  minutesText(timeMinutes) || time || "";

/** The servings that the recipe itself names, if any. */
export const statedServings = ({ servings }: Recipe) =>
  servings && servings >= 1 ? servings : null;

/** The servings that its quantities are scaled from. */
export const recipeServings = (recipe: Recipe) => statedServings(recipe) ?? assumedServings;

export const servingsLabel = (count: number) => counted(count, "porce", "porce", "porcí");

export const ingredientCountLabel = (count: number) =>
  counted(count, "surovina", "suroviny", "surovin");

/**
 * One mark is enough, and empty id lists don't count. That covers recipes shared by the user as
 * well as with the user.
 */
export function isRecipeShared({ isShared, sharedBy, familyIds, sharedUserIds }: Recipe): boolean {
  return Boolean(isShared || sharedBy || familyIds?.length || sharedUserIds?.length);
}

export const sharedLabel = ({ sharedBy }: Recipe) => (sharedBy ? `Sdílí ${sharedBy}` : "Sdíleno");
