import { categoryMap } from "../../catalogue/categories";
import { type Place, placeRow } from "../../lists/rows/placeRow";
import type { ListChange, Refusal } from "../../lists/rules/change";
import { isMissingId } from "../../state/ids";
import { type Checks, rowChecks } from "../../state/listModel/rowChecks";
import type { AppState, Recipe, RecipeRow } from "../../state/types";
import type { StateChange } from "../../sync/pendingChanges";
import { recordOp } from "../../sync/recordOps";
import { leftoverRoots, nextSortOrder, subtrees, withoutRemoval } from "../../utils/rowTree";
import { editableRecipe, findRecipe, replaceRecipe } from "./recipeChanges";
import { type NewRow, newRow, type RowKind } from "./rowKinds";

/** The rules for one kind of row. A locked recipe allows only ticks. */
export function rowRules<Row extends RecipeRow>(kind: RowKind<Row>) {
  const { tree, rowsOf } = kind;
  const { cascadeRowCheck, propagateParentChecks } = rowChecks(tree);

  const withRows = (state: AppState, recipe: Recipe, rows: Row[]) =>
    replaceRecipe(state, kind.withRows(recipe, rows));

  function findRow(state: AppState, recipeId: string, rowId: string, { guarded = true } = {}) {
    const recipe = findRecipe(state, recipeId);
    const row = recipe && !isMissingId(rowId) && tree.byId(rowsOf(recipe), rowId);
    if (!recipe || !row) return "missing";
    return guarded && recipe.locked ? "locked" : { recipe, row, rows: rowsOf(recipe) };
  }

  function patchRows(state: AppState, recipe: Recipe, patches: ReadonlyMap<string, object>) {
    const rows = rowsOf(recipe);
    const patched = rows.map((row) =>
      patches.has(row.id) ? { ...row, ...patches.get(row.id) } : row,
    );
    const ops = rows.flatMap((row) => {
      const patch = patches.get(row.id);
      return patch ? recordOp("update", kind.entity, row, kind.toUpdate(patch)) : [];
    });
    return { state: withRows(state, recipe, patched), ops };
  }

  const asPatches = (checks: Checks) =>
    new Map([...checks].map(([id, checked]) => [id, { checked }]));

  /** Adds a row at the end of its level, which unticks its ancestors. */
  function add(
    state: AppState,
    recipeId: string,
    fields: NewRow<Row>,
  ): (StateChange & { id: string }) | Refusal {
    const recipe = editableRecipe(state, recipeId);
    if (typeof recipe === "string") return recipe;
    const given = newRow(kind, fields);
    const parent = tree.liveById(rowsOf(recipe), given.parentId);
    const sortOrder = given.sortOrder ?? nextSortOrder(tree.children(rowsOf(recipe), parent?.id));
    const row = { ...given, parentId: parent?.id ?? null, sortOrder };
    const rows = [...rowsOf(recipe), row];
    const checks = asPatches(propagateParentChecks(rows, row.parentId));
    const change = patchRows(state, kind.withRows(recipe, rows), checks);
    const ops = [...kind.createOps(recipe, row, parent), ...change.ops];
    return { id: row.id, state: change.state, ops };
  }

  function update(
    state: AppState,
    recipeId: string,
    rowId: string,
    patch: Partial<Omit<Row, "id" | "parentId" | "removedAt">>,
  ): StateChange | Refusal {
    const guarded = Object.keys(patch).some((field) => field !== "checked");
    const found = findRow(state, recipeId, rowId, { guarded });
    if (typeof found === "string") return found;
    return patchRows(state, found.recipe, new Map([[rowId, patch]]));
  }

  function toggle(state: AppState, recipeId: string, rowId: string): StateChange | Refusal {
    const found = findRow(state, recipeId, rowId, { guarded: false });
    if (typeof found === "string" || found.row.removedAt) return "missing";
    return patchRows(state, found.recipe, asPatches(cascadeRowCheck(found.rows, found.row)));
  }

  /** Moves a row among its siblings; its parent never changes. */
  function move(
    state: AppState,
    recipeId: string,
    rowId: string,
    place: Place,
  ): StateChange | Refusal {
    const found = findRow(state, recipeId, rowId);
    if (typeof found === "string") return found;
    const { recipe, row, rows } = found;
    if (row.removedAt) return "missing";
    const siblings = tree.children(rows, tree.liveById(rows, row.parentId)?.id);
    const categories = categoryMap(state.categories, state.mapSymbols);
    const placed = placeRow(siblings, row, place, categories);
    return placed ? patchRows(state, recipe, placed.patches) : { state };
  }

  /** Hides a row and its descendants while the removal can be undone. Nothing is queued yet. */
  function hide(
    state: AppState,
    recipeId: string,
    rowId: string,
    now: number,
  ): (StateChange & { row: Row; goneIds: ReadonlySet<string> }) | Refusal {
    const found = findRow(state, recipeId, rowId);
    if (typeof found === "string") return found;
    const { recipe, row, rows } = found;
    if (row.removedAt) return "missing";
    const goneIds = new Set([row, ...tree.descendants(rows, rowId)].map(({ id }) => id));
    const marked = rows.map((each) => (goneIds.has(each.id) ? { ...each, removedAt: now } : each));
    return { state: withRows(state, recipe, marked), row, goneIds };
  }

  function show(
    state: AppState,
    recipeId: string,
    goneIds: ReadonlySet<string>,
  ): StateChange | Refusal {
    const recipe = findRecipe(state, recipeId);
    if (!recipe) return "missing";
    const rows = rowsOf(recipe).map((row) => (goneIds.has(row.id) ? withoutRemoval(row) : row));
    return { state: withRows(state, recipe, rows) };
  }

  /** Removes hidden rows for good. The server deletes their descendants by itself. */
  function drop(
    state: AppState,
    recipeId: string,
    rowIds: readonly string[],
  ): ListChange | Refusal {
    const recipe = findRecipe(state, recipeId);
    if (!recipe) return "missing";
    const rows = rowsOf(recipe);
    const roots = rows.filter((row) => row.removedAt && rowIds.includes(row.id));
    if (!roots.length) return "missing";
    const gone = new Set(subtrees(rows, roots).flat());
    const left = rows.filter((row) => !gone.has(row));
    return {
      state: withRows(state, recipe, left),
      ops: roots.flatMap((root) => recordOp("delete", kind.entity, root)),
      photos: {
        ids: [...gone].flatMap(kind.photoIdsOf),
        warning: "[useRecipes] úklid fotek smazaného řádku selhal",
      },
    };
  }

  const leftoverIds = (recipe: Recipe, hiddenBefore: number) =>
    leftoverRoots(tree, rowsOf(recipe), hiddenBefore).map(({ id }) => id);

  return { add, update, toggle, move, hide, show, drop, leftoverIds };
}
