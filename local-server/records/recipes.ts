import { z } from "zod";
import { ofAccount, type Stored, table } from "../database.ts";
import { flag, optionalNumber, optionalText, sortOrder, text } from "../fields.ts";
import { type Document, documentModel } from "./documents.ts";

export const recipeModel = documentModel.extend({
  meal: optionalText,
  timeMinutes: optionalNumber,
  servings: optionalNumber,
});

type RecipeRow = Document & z.output<typeof recipeModel>;
export type Recipe = Stored<RecipeRow>;

export const recipes = table<RecipeRow>()("recipes", {
  ownerUserId: ofAccount,
  shareToken: "unique",
});

export const ingredientModel = z.object({
  name: text,
  quantity: optionalNumber,
  unit: optionalText,
  category: optionalText,
  notes: optionalText,
  isChecked: flag,
  sortOrder,
});

export const ingredients = table<
  z.output<typeof ingredientModel> & { recipeId: number; parentIngredientId: number | null }
>()("ingredients", { recipeId: { references: "recipes" } });

export const stepModel = z.object({ text, isChecked: flag, sortOrder });

export const steps = table<
  z.output<typeof stepModel> & { recipeId: number; parentStepId: number | null }
>()("steps", { recipeId: { references: "recipes" } });
