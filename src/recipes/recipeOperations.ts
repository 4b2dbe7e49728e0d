import { announceBadges } from "../insights/announceBadges";
import { autoCategorize } from "../lists/autoCategory";
import { performer, perform as performOnList, type Result } from "../lists/perform";
import { offerUndo, sweepLeftovers } from "../lists/rows/undoableRemoval";
import { listToFill } from "../lists/rules/addItems";
import { currentState } from "../state/appState";
import { categoryOf, otherCategory } from "../state/listModel/categoryLevels";
import { serverIdOf } from "../state/listModel/listRecords";
import { repairRecipeRowIds } from "../state/recipeRowIds";
import { recipeTopIngredients } from "../state/recipeTrees";
import { showToast } from "../state/toast";
import type { Recipe, RecipeRow } from "../state/types";
import { onStateChange } from "../state/useAppState";
import { applyChange, isCreateQueued, type StateChange } from "../sync/pendingChanges";
import { appendParsed, createFromParsed, type ParsedRecipe } from "./rules/parsedRecipe";
import {
  addRecipe,
  moveRecipeToFolder,
  recordFamilyShare,
  removeRecipe,
  resetChecks,
  setRecipeLocked,
  updateRecipe,
} from "./rules/recipeChanges";
import { rowRules } from "./rules/rowChanges";
import { ingredientKind, type RowKind, stepKind } from "./rules/rowKinds";
import { sendToList } from "./rules/sendToList";

export const lockedText = "Recept je zamčený";

const { perform, operation } = performer({ locked: lockedText });

function rowOperations<Row extends RecipeRow>(kind: RowKind<Row>) {
  const rules = rowRules(kind);
  const drop = operation(rules.drop);
  return {
    add: operation(rules.add),
    update: operation(rules.update),
    toggle: operation(rules.toggle),
    move: operation(rules.move),

    remove(recipeId: string, rowId: string): Result {
      const result = perform((state) => rules.hide(state, recipeId, rowId, Date.now()));
      if (!result.ok) return result;
      offerUndo(kind.removalText(result.row), {
        undo: () => perform((state) => rules.show(state, recipeId, result.goneIds)),
        commit: () => drop(recipeId, [rowId]),
      });
      return { ok: true };
    },

    dropHiddenBefore(time: number): void {
      for (const recipe of currentState().recipes) drop(recipe.id, rules.leftoverIds(recipe, time));
    },
  };
}

const ingredients = rowOperations(ingredientKind);
const steps = rowOperations(stepKind);

function create(change: StateChange & { id: string }): string {
  applyChange(change);
  return change.id;
}

/** Ticks made offline wait in the queue behind the recipe's create, so a reset has to wait too. */
const willSync = (recipe: Recipe) =>
  serverIdOf(recipe) !== null || isCreateQueued("recipe", recipe.id);

function refuse(text: string): Result<never> {
  showToast(text);
  return { ok: false, refusal: "missing" };
}

/**
 * All writes to recipes. Each operation reads the current state, writes it once and returns whether
 * it succeeded; a refusal has already shown its toast.
 */
export const recipeOperations = {
  addRecipe: (fields: Partial<Recipe>) => create(addRecipe(currentState(), fields, new Date())),
  updateRecipe: operation(updateRecipe),
  setRecipeLocked: operation(setRecipeLocked),
  removeRecipe: (id: string) => perform((state) => removeRecipe(state, id, new Date())),
  moveRecipeToFolder: operation(moveRecipeToFolder),
  resetChecks: (id: string) => perform((state) => resetChecks(state, id, willSync)),
  recordFamilyShare: operation(recordFamilyShare),

  addIngredient: ingredients.add,
  updateIngredient: ingredients.update,
  toggleIngredient: ingredients.toggle,
  moveIngredient: ingredients.move,
  removeIngredient: ingredients.remove,

  addStep: steps.add,
  updateStep: steps.update,
  toggleStep: steps.toggle,
  moveStep: steps.move,
  removeStep: steps.remove,

  /** Returns the id of the new recipe. */
  createFromParsed: (parsed: ParsedRecipe = {}) =>
    create(createFromParsed(currentState(), parsed, new Date())),

  /** Returns how many rows were added, or null when the recipe is locked or gone. */
  appendParsed(recipeId: string, parsed: ParsedRecipe = {}) {
    const result = perform((state) => appendParsed(state, recipeId, parsed));
    return result.ok ? result.added : null;
  },

  /**
   * Sends the top-level ingredients, scaled to the servings, to a list: by default the active one.
   * A null `listId` means that the caller found none.
   */
  addAllToActive(
    recipe: Recipe,
    servings: number | null = null,
    listId: string | null = listToFill(currentState()),
  ): Result<{ count: number }> {
    const rows = recipeTopIngredients(recipe);
    if (!rows.length) return refuse("Recept nemá žádné ingredience");
    if (!listId) return refuse("Nejdřív si založ košík");
    const result = performOnList((state) =>
      sendToList(state, { recipe, servings, listId }, new Date()),
    );
    if (!result.ok) return result;
    result.ids.forEach((id, index) => {
      const row = rows[index];
      if (row && categoryOf(row) === otherCategory) autoCategorize(listId, id, row.name);
    });
    // Deferred, or the caller's toast would replace the badge's.
    queueMicrotask(() => announceBadges(result.newBadges));
    return { ok: true, count: rows.length };
  },
};

/**
 * Maintains rows that arrive by a merge, a share link or a restore: repairs their ids and
 * finishes removals that were left pending. Returns the cleanup.
 */
export function maintainRecipeRows(): () => void {
  let checked: Recipe[] | undefined;
  function repairIds(): void {
    const state = currentState();
    if (state.recipes === checked) return;
    const recipes = repairRecipeRowIds(state.recipes);
    checked = recipes;
    if (recipes !== state.recipes) applyChange({ state: { ...state, recipes } });
  }
  repairIds();
  const stopRepairing = onStateChange(repairIds);

  const isHidden = (row: RecipeRow) => row.removedAt;
  const stopSweeping = sweepLeftovers({
    dropHiddenBefore(time) {
      ingredients.dropHiddenBefore(time);
      steps.dropHiddenBefore(time);
    },
    hasHiddenRows: ({ recipes }) =>
      recipes.some((recipe) => recipe.ingredients.some(isHidden) || recipe.steps.some(isHidden)),
  });
  return () => {
    stopRepairing();
    stopSweeping();
  };
}
