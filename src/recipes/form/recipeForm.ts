/*
 * Translates between a stored recipe and its form, in both directions. recipeFormOf fills every
 * field, with defaults where the recipe has none, and recipePatchOf turns edited fields back into
 * a patch. Time and servings stay text in between, so a half-typed number isn't altered until it
 * is saved.
 */
import { deadlineOf, deadlinePatch } from "../../lists/dates/deadline";
import { defaultListColor } from "../../state/listConstants";
import { normalizePhotoRefs } from "../../state/photoRefs";
import type { Recipe } from "../../state/types";
import type { RecipePatch } from "../../sync/payloads/recipes";
import { minutesText, recipeEmoji } from "../recipeLabels";

export const maxMinutes = 1440;

/**
 * Null, 0 and anything below 1 give an empty field; 4 gives "4".
 */
const numberFieldText = (count: number | null | undefined) =>
  count && count >= 1 ? String(count) : "";

export function parsePositiveInt(text: string): number | null {
  // Reads leading digits: "1.5" gives 1. An empty text gives NaN, which fails the comparison below
  // and ends as null, like "-5".
  const count = Number.parseInt(text, 10);
  return count > 0 ? count : null;
}

/** The form of a recipe, or of a new one. Numbers are held as they are typed. */
export function recipeFormOf(recipe: Recipe | null) {
  return {
    name: recipe?.name ?? "",
    description: recipe?.description ?? "",
    emoji: recipeEmoji(recipe ?? {}),
    color: recipe?.color || defaultListColor,
    styleByUser: Boolean(recipe?.styleByUser),
    meal: recipe?.meal || null,
    timeMinutes: numberFieldText(recipe?.timeMinutes),
    servings: numberFieldText(recipe?.servings),
    photos: normalizePhotoRefs(recipe?.photos),
    deadline: deadlineOf(recipe),
  };
}

/**
 * A field added to recipeFormOf reaches the patch unchanged through `rest`, unless recipePatchOf
 * takes it out.
 */
export type RecipeForm = ReturnType<typeof recipeFormOf>;
export type RecipeEdits = Partial<RecipeForm>;

export const unsavedRecipeText = (isNew: boolean) =>
  isNew
    ? "Nový recept má rozdělané údaje. Vytvořit ho před zavřením?"
    : "Recept má rozdělané změny. Uložit je před zavřením?";

/** The recipe patch for the edited fields. */
export function recipePatchOf(recipe: Recipe | null, edits: RecipeEdits): RecipePatch {
  const { name, description, timeMinutes, servings, deadline, ...rest } = edits;
  const patch: RecipePatch = { ...rest, ...(deadline && deadlinePatch(recipe, deadline)) };
  if (name !== undefined) patch.name = name.trim();
  // Compared with undefined, so that an emptied description is still written.
  if (description !== undefined) patch.description = description.trim();
  if (timeMinutes !== undefined) {
    patch.timeMinutes = parsePositiveInt(timeMinutes);
    patch.time = minutesText(patch.timeMinutes);
    // Null comes with a set flag, and a number with a false one: "30" gives 30 and false.
    patch.clearTimeMinutes = !patch.timeMinutes;
  }
  if (servings !== undefined) {
    patch.servings = parsePositiveInt(servings);
    patch.clearServings = !patch.servings;
  }
  return patch;
}

/**
 * Spreading splits the string by code points, so a symbol made of several would fall apart into
 * separate choices.
 */
export const recipeEmojiChoices = [
  ..."🍳🥞🥗🍝🍰🍕🍲🥐🥘🍜🍛🍔🌮🥪🍣🍱🥩🍗🐟🍤🥔🥕🍅🍚🍪🧁🍩🥧🍎🍓☕🥤",
];
