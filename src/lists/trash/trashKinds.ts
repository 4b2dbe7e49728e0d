import { listPhotoIds, recipePhotoIds } from "../../photos/photoCleanup";
import type { AppState, MapPlace, Recipe, ServerId, ShoppingList } from "../../state/types";
import type { EntityName } from "../../sync/entityRegistry";
import type { SyncOp } from "../../sync/syncOp";
import { missingCreates } from "../../sync/uploads";
import type { Trashed } from "./trashExpiry";

export interface TrashEntry extends Trashed {
  id: string;
  serverId?: ServerId;
}

/** One of the three trashes: its branches of the state and its sync entities. */
export interface TrashKind<Row extends TrashEntry> {
  live: (state: AppState) => Row[];
  trashed: (state: AppState) => Row[];
  withBoth: (state: AppState, live: Row[], trashed: Row[]) => AppState;
  entity: EntityName;
  restoreEntity: EntityName;
  purgeEntity: EntityName;
  /** Create ops for a restored record that the server lacks. */
  upload: (state: AppState, record: Row, queue: readonly SyncOp[]) => SyncOp[];
  photos?: {
    idsOf: (record: Row) => string[];
    /** Wording of the warning that is logged when the photo cleanup fails. */
    purged: string;
    emptied: string;
    expired: string;
  };
}

export const listTrash: TrashKind<ShoppingList> = {
  live: (state) => state.lists,
  trashed: (state) => state.trash,
  withBoth: (state, lists, trash) => ({ ...state, lists, trash }),
  entity: "list",
  restoreEntity: "listRestore",
  purgeEntity: "listTrashPurge",
  upload: ({ folders }, list, queue) => missingCreates({ folders, lists: [list] }, queue),
  photos: {
    idsOf: listPhotoIds,
    purged: "smazaného košíku",
    emptied: "vysypaného koše",
    expired: "prošlého košíku",
  },
};

export const recipeTrash: TrashKind<Recipe> = {
  live: (state) => state.recipes,
  trashed: (state) => state.recipeTrash,
  withBoth: (state, recipes, trash) => ({ ...state, recipes, recipeTrash: trash }),
  entity: "recipe",
  restoreEntity: "recipeRestore",
  purgeEntity: "recipeTrashPurge",
  upload: ({ folders }, recipe, queue) => missingCreates({ folders, recipes: [recipe] }, queue),
  photos: {
    idsOf: recipePhotoIds,
    purged: "smazaného receptu",
    emptied: "vysypaných receptů",
    expired: "prošlého receptu",
  },
};

export const mapPlaceTrash: TrashKind<MapPlace> = {
  live: (state) => state.mapPlaces,
  trashed: (state) => state.mapPlaceTrash,
  withBoth: (state, mapPlaces, trash) => ({ ...state, mapPlaces, mapPlaceTrash: trash }),
  entity: "mapPlace",
  restoreEntity: "mapPlaceRestore",
  purgeEntity: "mapPlaceTrashPurge",
  upload: (_, place, queue) => missingCreates({ mapPlaces: [place] }, queue),
};
