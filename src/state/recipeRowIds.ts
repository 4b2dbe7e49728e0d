import { isMissingId, newClientId } from "./ids";
import type { Recipe, RecipeRow } from "./types";

/** Gives a new id to every row that has none, a number, or the id of another row of any recipe. */
export function repairRecipeRowIds(recipes: Recipe[]): Recipe[] {
  const seen = new Set<string>();
  const repaired = recipes.map((recipe) => {
    const ingredients = reissueRowIds(recipe.ingredients, "ri", seen);
    const steps = reissueRowIds(recipe.steps, "rs", seen);
    const isSame = ingredients === recipe.ingredients && steps === recipe.steps;
    return isSame ? recipe : { ...recipe, ingredients, steps };
  });
  return repaired.some((recipe, position) => recipe !== recipes[position]) ? repaired : recipes;
}

/** Children follow their parent to its new id. The ids in use are added to `seen`. */
export function reissueRowIds<Row extends RecipeRow>(
  rows: Row[],
  prefix: string,
  seen: Set<string>,
): Row[] {
  const kept = new Set<string>();
  const newIds = new Map<string, string>();
  const reissued = rows.map((row) => {
    if (typeof row.id === "string" && !isMissingId(row.id) && !seen.has(row.id)) {
      seen.add(row.id);
      kept.add(row.id);
      return row;
    }
    const id = newClientId(prefix);
    seen.add(id);
    if (!isMissingId(row.id) && !newIds.has(row.id)) newIds.set(row.id, id);
    return { ...row, id, serverId: isMissingId(row.serverId) ? null : row.serverId };
  });
  if (kept.size === rows.length) return rows;
  return reissued.map((row) => {
    const parentId = kept.has(row.parentId ?? "") ? undefined : newIds.get(row.parentId ?? "");
    return parentId ? { ...row, parentId } : row;
  });
}
