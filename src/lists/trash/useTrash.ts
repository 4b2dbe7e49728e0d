import { atom, useAtomValue } from "jotai";
import { selectAtom } from "jotai/utils";
import { appStateAtom } from "../../state/appState";
import type { MapPlace } from "../../state/types";
import { newestFirst } from "./trashExpiry";
import {
  listTrash,
  mapPlaceTrash,
  recipeTrash,
  type TrashEntry,
  type TrashKind,
} from "./trashKinds";
import { emptyTrash, purgeFromTrash, restoreFromTrash } from "./trashOperations";

function sortedTrashAtom<Row extends TrashEntry>(kind: TrashKind<Row>) {
  const stored = selectAtom(appStateAtom, kind.trashed);
  return atom((get) => newestFirst(get(stored)));
}

const listTrashAtom = sortedTrashAtom(listTrash);
const recipeTrashAtom = sortedTrashAtom(recipeTrash);
const mapPlaceTrashAtom = sortedTrashAtom(mapPlaceTrash);

const operations = {
  restoreList: (id: string) => restoreFromTrash(listTrash, id),
  purgeList: (id: string) => purgeFromTrash(listTrash, id),
  emptyTrash: () => emptyTrash(listTrash),
  restoreRecipe: (id: string) => restoreFromTrash(recipeTrash, id),
  purgeRecipe: (id: string) => purgeFromTrash(recipeTrash, id),
  emptyRecipeTrash: () => emptyTrash(recipeTrash),
  restoreMapPlace: (id: string, fallback?: MapPlace | null) =>
    restoreFromTrash(mapPlaceTrash, id, fallback),
  purgeMapPlace: (id: string) => purgeFromTrash(mapPlaceTrash, id),
  emptyMapPlaceTrash: () => emptyTrash(mapPlaceTrash),
};

/** Deleted lists, recipes and places, newest first, with their operations. */
export function useTrash() {
  return {
    trash: useAtomValue(listTrashAtom),
    recipeTrash: useAtomValue(recipeTrashAtom),
    mapPlaceTrash: useAtomValue(mapPlaceTrashAtom),
    ...operations,
  };
}
