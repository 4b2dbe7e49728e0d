/*
 * Sends a text, a recording or both to the server and turns the reply into items and dishes that
 * fit the user's own catalogue. The request carries the user's categories and saved recipes as
 * context. Category names in the reply are then resolved to keys, and categories new to the user
 * are stored in one write at the end. Nothing is written when the call fails or the signal is
 * aborted by the time the reply arrives.
 */
import { categoryNamed } from "../../catalogue/categoryNamed";
import { categoryOperations, currentCategories } from "../../catalogue/useCategories";
import { appStore, currentState } from "../../state/appState";
import type { ParsedCartItem } from "../../state/dictationPreview";
import { amountOf, readQuantity } from "../../state/listModel/quantity";
import { prefsAtom } from "../../state/prefs";
import type { Recipe } from "../../state/types";
import {
  type DictationAudio,
  type ParseCartResult,
  parseCartItems,
  type SavedRecipe,
} from "../../sync/calls/dictation";
import { capitalize } from "../../utils/capitalize";
import { forSameAccount } from "../account";
import { dictationLanguage } from "../recording/voiceSettings";

interface ParseOptions {
  /** The names on the target list, whose spelling the server reuses. */
  existingItems?: readonly string[];
  audio?: DictationAudio | null;
  progressId?: string | null;
  /** Once aborted, the reply is rejected before it can create categories. */
  signal?: AbortSignal;
}

/** Has the server read items and dishes. Their categories come back as keys of the user's own. */
export async function parseCartText(
  text: string,
  { existingItems = [], audio = null, progressId = null, signal }: ParseOptions = {},
): Promise<ParseCartResult> {
  // Read once, so that the server and the mapping of its reply follow the same setting even if the
  // user changes it meanwhile.
  const allowNew = appStore.get(prefsAtom).autoCreateCategories;
  const reply = await forSameAccount(
    parseCartItems({
      text,
      audio,
      language: dictationLanguage(),
      categories: currentCategories(),
      allowNewCategories: allowNew,
      existingItems,
      progressId,
      savedRecipes: savedRecipesContext(currentState().recipes),
    }),
  );
  signal?.throwIfAborted();

  // Read again after the wait, since the categories may have changed since the request. The copy
  // can grow without altering the stored list.
  const known = [...currentCategories()];
  const mapped = (item: ParsedCartItem): ParsedCartItem => {
    const category = categoryNamed(item.category ?? "", known, { allowNew });
    // A category met for the first time joins the list at once, so a later item or ingredient with
    // the same category can find it.
    if (!known.some(({ key }) => key === category.key)) known.push(category);
    return { ...item, name: capitalize(item.name), category: category.key };
  };
  const items = reply.items.map(mapped);
  const recipes = reply.recipes.map((dish) => ({
    ...dish,
    ingredients: dish.ingredients.map(mapped),
  }));
  // Categories are only ever appended to the copy, so a greater length means that there is
  // something new to store.
  if (known.length > currentCategories().length) categoryOperations.replaceAll(known);
  return { ...reply, items, recipes };
}

/**
 * Servings outside 1 to 50, or none, are sent as 4. A unit written in the quantity wins over the
 * row's own unit. Blank or removed rows are left out, and so is a recipe without a name or without
 * any row left.
 */
function savedRecipesContext(recipes: readonly Recipe[]): SavedRecipe[] {
  return recipes
    .map(({ name, servings, ingredients }) => ({
      name,
      servings: servings && servings >= 1 && servings <= 50 ? servings : 4,
      ingredients: ingredients
        .filter((row) => row.name.trim() && !row.removedAt)
        .map(({ name, qty, unit, category }) => ({
          name,
          quantity: amountOf(qty),
          unit: readQuantity(qty).unit || unit || null,
          category: category ?? null,
        })),
    }))
    .filter(({ name, ingredients }) => name.trim() && ingredients.length);
}
