import { photoRefCount } from "../../state/photoRefs";
import type { AppState, StoredPhotoRef } from "../../state/types";
import { sameElements } from "../../utils/sameElements";
import { type SyncedRecord, serverKey } from "./pendingOps";

type Pictured = SyncedRecord & { photos?: StoredPhotoRef[] };
type Branches = Pick<AppState, "lists" | "recipes">;
type Change = <Row extends Pictured>(row: Row, key: string) => Row;

const maxKept = 500;

/** Changes lists, recipes and their rows. Each has a key that no record of another kind has. */
function mapPictured({ lists, recipes }: Branches, change: Change): Branches {
  const changeAll = <Row extends Pictured>(kind: string, rows: Row[]) => {
    const next = rows.map((row) =>
      serverKey(row) ? change(row, `${kind} ${serverKey(row)}`) : row,
    );
    return sameElements(rows, next) ? rows : next;
  };
  return {
    lists: changeAll("list", lists).map((list) => {
      const items = changeAll("item", list.items);
      return items === list.items ? list : { ...list, items };
    }),
    recipes: changeAll("recipe", recipes).map((recipe) => {
      const ingredients = changeAll("ingredient", recipe.ingredients);
      return ingredients === recipe.ingredients ? recipe : { ...recipe, ingredients };
    }),
  };
}

function missingIn<Row extends SyncedRecord>(after: readonly Row[], before: Row[]): Row[] {
  const left = new Set(after.map(({ id }) => id));
  return before.filter(({ id }) => !left.has(id));
}

/**
 * Photos of lists and recipes are only on this device. When the owner of a shared one deletes it or
 * stops sharing it, they are kept until it comes back.
 */
export function withReturnedPhotos(before: AppState, after: AppState): AppState {
  if (before.lists === after.lists && before.recipes === after.recipes) return after;
  const { lists, trash, recipes, recipeTrash, goneRecordPhotos = {} } = after;
  const kept = new Map(Object.entries(goneRecordPhotos));
  // Apart, as "srv-7" may name a list and a recipe alike.
  const gone = {
    lists: missingIn([...lists, ...trash], before.lists),
    recipes: missingIn([...recipes, ...recipeTrash], before.recipes),
  };
  mapPictured(gone, (row, key) => {
    if (row.photos && photoRefCount(row.photos)) kept.set(key, row.photos);
    return row;
  });
  if (!kept.size) return after;

  const returned = mapPictured(after, (row, key) => {
    const photos = kept.get(key);
    kept.delete(key);
    return photos && !photoRefCount(row.photos) ? { ...row, photos } : row;
  });
  const waiting = Object.fromEntries([...kept].slice(-maxKept));
  return { ...after, ...returned, goneRecordPhotos: waiting };
}
