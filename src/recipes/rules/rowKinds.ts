import { newClientId } from "../../state/ids";
import { serverIdOf } from "../../state/listModel/listRecords";
import { photoRefIds } from "../../state/photoRefs";
import { ingredientTree, stepTree } from "../../state/recipeTrees";
import type { Recipe, RecipeIngredient, RecipeRow, RecipeStep } from "../../state/types";
import { nestedEntities } from "../../sync/entityRegistry";
import { makeSyncOp, type Payload, type SyncOp } from "../../sync/syncOp";
import type { RowTree } from "../../utils/rowTree";

/** What tells ingredients from steps; every row rule is written once for both. */
export interface RowKind<Row extends RecipeRow> {
  entity: "recipeIngredient" | "recipeStep";
  /** The field of a create that takes the server id of the parent row. */
  parentField: string;
  tree: RowTree<Row>;
  idPrefix: string;
  newDefaults: Partial<Row>;
  toCreate: (row: Row) => Payload;
  toUpdate: (patch: Partial<Row>) => Payload;
  rowsOf: (recipe: Recipe) => Row[];
  withRows: (recipe: Recipe, rows: Row[]) => Recipe;
  photoIdsOf: (row: Row) => string[];
  removalText: (row: Row) => string;
}

export const ingredientKind: RowKind<RecipeIngredient> = {
  ...nestedEntities.recipeIngredient,
  entity: "recipeIngredient",
  parentField: "parentIngredientId",
  tree: ingredientTree,
  rowsOf: (recipe) => recipe.ingredients,
  withRows: (recipe, ingredients) => ({ ...recipe, ingredients }),
  photoIdsOf: (row) => photoRefIds(row.photos),
  removalText: ({ name }) => (name?.trim() ? `Smazáno: ${name.trim()}` : "Ingredience smazána"),
};

export const stepKind: RowKind<RecipeStep> = {
  ...nestedEntities.recipeStep,
  entity: "recipeStep",
  parentField: "parentStepId",
  tree: stepTree,
  rowsOf: (recipe) => recipe.steps,
  withRows: (recipe, steps) => ({ ...recipe, steps }),
  photoIdsOf: () => [],
  removalText: () => "Krok smazán",
};

export type NewRow<Row> = Omit<Row, "id" | "serverId" | "checked" | "removedAt">;

export function newRow<Row extends RecipeRow>(kind: RowKind<Row>, fields: NewRow<Row>): Row {
  return { ...kind.newDefaults, ...fields, id: newClientId(kind.idPrefix) } as Row;
}

/** The queue fills in the server ids that are not known yet. */
export function rowCreateOp<Row extends RecipeRow>(
  kind: RowKind<Row>,
  recipe: Pick<Recipe, "id" | "serverId">,
  row: Row,
  parent: Row | null = null,
): SyncOp {
  return makeSyncOp({
    type: "create",
    entity: kind.entity,
    clientId: row.id,
    parentClientId: recipe.id,
    parentField: "recipeId",
    parents: parent ? [{ clientId: parent.id, field: kind.parentField }] : [],
    payload: {
      ...kind.toCreate(row),
      recipeId: serverIdOf(recipe),
      [kind.parentField]: serverIdOf(parent),
    },
  });
}
