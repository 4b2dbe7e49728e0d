import { appStateAtom, appStore } from "../state/appState";
import { photoRefIds } from "../state/photoRefs";
import type { AppState, ListItem, Recipe, ShoppingList } from "../state/types";
import { deletePhotos } from "./photoStore";

type WithPhotos = Pick<ListItem, "photos">;

function idsOf(records: readonly WithPhotos[]): string[] {
  return records.flatMap((record) => photoRefIds(record.photos));
}

/** The pictures of a list, of its items and of what was removed from it. */
export function listPhotoIds(list: ShoppingList): string[] {
  const removed = (list.removedItems ?? []).flatMap((entry) => entry.items);
  return idsOf([list, ...list.items, ...removed]);
}

export function recipePhotoIds(recipe: Recipe): string[] {
  return idsOf([recipe, ...recipe.ingredients]);
}

function photoIdsInUse(state: AppState): Set<string> {
  const lists = [...state.lists, ...state.trash, ...(state.basket ? [state.basket] : [])];
  return new Set([
    ...lists.flatMap(listPhotoIds),
    ...[...state.recipes, ...state.recipeTrash].flatMap(recipePhotoIds),
    ...idsOf(state.stores),
  ]);
}

/**
 * Deletes the pictures of records that are gone, unless another record shows them too. Nobody waits
 * for it; the warning is what a failure leaves in the log.
 */
export function dropPhotos(ids: readonly string[], warning: string): void {
  if (!ids.length) return;
  const inUse = photoIdsInUse(appStore.get(appStateAtom));
  deletePhotos(ids.filter((id) => !inUse.has(id))).catch((error) => console.warn(warning, error));
}
