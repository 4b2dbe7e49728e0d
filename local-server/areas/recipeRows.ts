/*
 * Creates, changes and deletes the ingredients and steps of recipes, which can be nested under a
 * parent row. One generic helper serves both tables, given the table and a way to read a row's
 * parent id. Access is always decided by the recipe that a row belongs to, so each path reaches
 * visibleRecipe before it writes.
 */
import type { Database, Stored, Table } from "../database.ts";
import { changesOf, id, optionalId } from "../fields.ts";
import { type Area, type Context, operation } from "../operation.ts";
import { withDescendants } from "../records/documents.ts";
import { ingredientModel, ingredients, stepModel, steps } from "../records/recipes.ts";
import { found, Refusal } from "../refusal.ts";
import { visibleRecipe } from "./recipes.ts";

/** Ingredients and steps differ only in their fields. */
function recipeRows<Row extends { recipeId: number }>(
  rows: (db: Database) => Table<Row, "recipeId">,
  parentIdOf: (row: Row) => number | null,
) {
  // Only the row id comes from the request. The recipe to check is read from the stored row, so a
  // caller cannot name a different one.
  function rowFor(context: Context, rowId: number): Stored<Row> {
    const row = found(rows(context.db).get(rowId));
    visibleRecipe(context, row.recipeId);
    return row;
  }
  return {
    add(context: Context, row: Row) {
      visibleRecipe(context, row.recipeId);
      const parentId = parentIdOf(row);
      // A parent has to exist and be in the same recipe: a row for recipe 5 under a parent from
      // recipe 4 is refused. Removal relies on this, as it looks for descendants within one
      // recipe. A null parent skips the check.
      if (parentId && rowFor(context, parentId).recipeId !== row.recipeId) {
        throw new Refusal(400, "Nadřazený řádek je v jiném receptu.");
      }
      return rows(context.db).add(row);
    },
    // Takes body and context in the order that operation passes them, so the areas below can hand
    // it over directly. It uses no this, so it works detached from the object.
    update(body: { id: number; model: Partial<Row> }, context: Context) {
      rows(context.db).update(rowFor(context, body.id).id, body.model);
    },
    remove(body: { id: number }, context: Context) {
      const root = rowFor(context, body.id);
      // The rows are read before any is removed, since the tree is followed through their parent
      // ids.
      const all = rows(context.db).where("recipeId", root.recipeId);
      for (const row of withDescendants(root, all, parentIdOf)) rows(context.db).remove(row.id);
    },
  };
}

const ingredient = recipeRows(ingredients, (row) => row.parentIngredientId);
const step = recipeRows(steps, (row) => row.parentStepId);

/**
 * The recipe and parent ids are added to the model for creation only. Changes use the bare model,
 * so an update is not meant to move a row.
 */
export const recipeIngredients: Area = {
  name: "recipe-ingredients",
  operations: {
    CreateRecipeIngredient: operation(
      { model: ingredientModel.extend({ recipeId: id, parentIngredientId: optionalId }) },
      ({ model }, context) => ({ ingredient: ingredient.add(context, model) }),
    ),
    UpdateRecipeIngredient: operation({ id, model: changesOf(ingredientModel) }, ingredient.update),
    DeleteRecipeIngredient: operation({ id }, ingredient.remove),
  },
};

export const recipeSteps: Area = {
  name: "recipe-steps",
  operations: {
    CreateRecipeStep: operation(
      { model: stepModel.extend({ recipeId: id, parentStepId: optionalId }) },
      ({ model }, context) => ({ step: step.add(context, model) }),
    ),
    UpdateRecipeStep: operation({ id, model: changesOf(stepModel) }, step.update),
    DeleteRecipeStep: operation({ id }, step.remove),
  },
};
