import { isRemovable, type ListChange, type Refusal } from "../../lists/rules/change";
import { recipePhotoIds } from "../../photos/photoCleanup";
import type { AppState, Recipe, RecipeRow, ServerId } from "../../state/types";
import { addRecord, removeRecord } from "../../sync/entityRecords";
import { type RecipePatch, recipePayload } from "../../sync/payloads/recipes";
import type { StateChange } from "../../sync/pendingChanges";
import { folderOp, recordOp, withoutClearFlags } from "../../sync/recordOps";

export function findRecipe({ recipes }: AppState, id: string | null | undefined): Recipe | null {
  return recipes.find((recipe) => recipe.id === id) ?? null;
}

/** The recipe, unless it is locked. */
export function editableRecipe(state: AppState, id: string): Recipe | Refusal {
  const recipe = findRecipe(state, id);
  if (!recipe) return "missing";
  return recipe.locked ? "locked" : recipe;
}

export function replaceRecipe(state: AppState, recipe: Recipe): AppState {
  const recipes = state.recipes.map((other) => (other.id === recipe.id ? recipe : other));
  return { ...state, recipes };
}

export function addRecipe(state: AppState, fields: Partial<Recipe>, now: Date) {
  return addRecord(state, "recipe", { createdAt: now.toISOString(), ...fields });
}

function changeRecipe(state: AppState, recipe: Recipe, patch: RecipePatch): StateChange {
  return {
    state: replaceRecipe(state, { ...recipe, ...withoutClearFlags(patch) }),
    ops: recordOp("update", "recipe", recipe, recipePayload(patch)),
  };
}

export function updateRecipe(
  state: AppState,
  id: string,
  patch: RecipePatch,
): StateChange | Refusal {
  const recipe = editableRecipe(state, id);
  return typeof recipe === "string" ? recipe : changeRecipe(state, recipe, patch);
}

export function setRecipeLocked(
  state: AppState,
  id: string,
  locked: boolean,
): StateChange | Refusal {
  const recipe = findRecipe(state, id);
  return recipe ? changeRecipe(state, recipe, { locked }) : "missing";
}

/** An own recipe goes to the trash; one that another user shares is only left. */
export function removeRecipe(state: AppState, id: string, now: Date): ListChange | Refusal {
  const recipe = findRecipe(state, id);
  if (!recipe) return "missing";
  if (!isRemovable(recipe)) return "locked";
  const removal = removeRecord(state, "recipe", id);
  if (recipe.sharedBy) {
    const warning = "[useRecipes] úklid fotek smazaného receptu selhal";
    return {
      state: removal.state,
      ops: recordOp("delete", "recipeShare", recipe),
      photos: { ids: recipePhotoIds(recipe), warning },
    };
  }
  const recipeTrash = [{ ...recipe, deletedAt: now.toISOString() }, ...state.recipeTrash];
  return { ...removal, state: { ...removal.state, recipeTrash } };
}

export function moveRecipeToFolder(
  state: AppState,
  id: string,
  folderId: string | null,
): StateChange | Refusal {
  const recipe = editableRecipe(state, id);
  if (typeof recipe === "string") return recipe;
  return {
    state: replaceRecipe(state, { ...recipe, folderId }),
    ops: [folderOp("recipeFolder", recipe, folderId, state.folders)],
  };
}

const unticked = <Row extends RecipeRow>(rows: Row[]) =>
  rows.map((row) => (row.checked ? { ...row, checked: false } : row));

/** Unticks every row. `willSync` tells whether the server has, or is about to get, the recipe. */
export function resetChecks(
  state: AppState,
  id: string,
  willSync: (recipe: Recipe) => boolean,
): StateChange | Refusal {
  const recipe = findRecipe(state, id);
  if (!recipe) return "missing";
  const { ingredients, steps } = recipe;
  return {
    state: replaceRecipe(state, {
      ...recipe,
      ingredients: unticked(ingredients),
      steps: unticked(steps),
    }),
    ops: willSync(recipe) ? recordOp("update", "recipeReset", recipe) : [],
  };
}

/** Records what the server has already done, so neither the lock nor the queue is involved. */
export function recordFamilyShare(
  state: AppState,
  id: string,
  familyId: ServerId,
  shared: boolean,
): StateChange | Refusal {
  const recipe = findRecipe(state, id);
  if (!recipe) return "missing";
  const others = (recipe.familyIds ?? []).filter((other) => String(other) !== String(familyId));
  const familyIds = shared ? [...others, familyId] : others;
  const isShared = familyIds.length > 0 || Boolean(recipe.sharedUserIds?.length);
  return { state: replaceRecipe(state, { ...recipe, familyIds, isShared }) };
}
