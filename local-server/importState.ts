import { readQuantity } from "../src/state/listModel/quantity.ts";
import { normalizePhotoRefs } from "../src/state/photoRefs.ts";
import type { AppState, MapPlace, Recipe, ServerId, ShoppingList } from "../src/state/types.ts";
import { newFolderPayload, newItemPayload, newListPayload } from "../src/sync/payloads/lists.ts";
import { newMapPlacePayload, newStorePayload } from "../src/sync/payloads/places.ts";
import { newIngredientPayload, newRecipePayload } from "../src/sync/payloads/recipes.ts";
import { newReminderPayload } from "../src/sync/payloads/reminders.ts";
import { newToken, type Shared, unshared, viewersOf } from "./access.ts";
import { budgets } from "./areas/budget.ts";
import {
  cycleLogModel,
  cycleLogs,
  cycleSettings,
  cycleSettingsModel,
} from "./areas/menstrualCycles.ts";
import { reminderModel, reminders } from "./areas/reminders.ts";
import { storeModel, stores } from "./areas/stores.ts";
import { type Database, upsert } from "./database.ts";
import { type Account, accounts, addAccount } from "./records/accounts.ts";
import { newDocument } from "./records/documents.ts";
import { folderModel, folders } from "./records/folders.ts";
import { itemModel, items, listModel, lists } from "./records/lists.ts";
import { mapShares, placeModel, places } from "./records/places.ts";
import {
  ingredientModel,
  ingredients,
  recipeModel,
  recipes,
  stepModel,
  steps,
} from "./records/recipes.ts";

interface Synced {
  id: string;
  serverId?: ServerId;
}

/** The records that have a server id, each with that id. The others are the device's to upload. */
function synced<Row extends Synced>(rows: Row[]): [Row, number][] {
  return rows.flatMap((row) => (Number(row.serverId) ? [[row, Number(row.serverId)]] : []));
}

function serverIdOf(rows: Synced[], id: string | null | undefined): number | null {
  return (id && Number(rows.find((row) => row.id === id)?.serverId)) || null;
}

/** Unlike a create payload it keeps an empty quantity empty. */
function quantityOf(qty: string | undefined) {
  const { amount, unit } = readQuantity(qty);
  return { quantity: amount, unit: unit || null };
}

/**
 * Stores the records of a device's state under their own server ids, as if the account had synced
 * them: fetching the account then gives that state back.
 */
export function importState(db: Database, state: AppState, account: Account): void {
  const { userId } = account;
  const own = { ownerUserId: userId };

  /** The state names other users' records by their owner's name only. */
  function ownerOf({ sharedBy }: { sharedBy?: string | null }): string {
    if (!sharedBy) return userId;
    const all = accounts(db).all();
    const known = all.find(({ name }) => name === sharedBy);
    return (known ?? addAccount(db, { name: sharedBy, email: `${all.length}@example.cz` })).userId;
  }

  function documentOf(record: Omit<ShoppingList, "items">) {
    const shared: Shared = {
      ...unshared(ownerOf(record)),
      familyIds: (record.familyIds ?? []).map(Number),
      shareToken: record.hasShareLink ? newToken() : null,
    };
    const inFamily = viewersOf(db, shared);
    const viewers = [userId, ...(record.sharedUserIds ?? [])];
    const folderId = serverIdOf(state.folders, record.folderId);
    return {
      ...newDocument(shared.ownerUserId),
      ...shared,
      linkUserIds: viewers.filter((viewer) => !inFamily.includes(viewer)),
      isLocked: record.locked ?? false,
      deletedDate: record.deletedAt ?? null,
      personal: { [userId]: { folderId, isFavorite: record.fav, sortOrder: record.order } },
    };
  }

  function importList(list: ShoppingList, shoppingListId: number): void {
    const model = listModel.parse(newListPayload(list));
    const isPublished = list.isPublished ?? false;
    lists(db).add({ ...model, ...documentOf(list), isPublished }, shoppingListId);
    for (const [item, id] of synced(list.items)) {
      const { checked: isChecked, stageName, stageIcon } = item;
      const fields = { ...newItemPayload(item), ...quantityOf(item.qty) };
      const row = {
        ...itemModel.parse({ ...fields, isChecked, stageName, stageIcon }),
        shoppingListId,
        parentItemId: serverIdOf(list.items, item.parentId),
        countdownEnabledAt: item.countdownEnabledAt ?? null,
        userCreatedDate: item.createdAt ?? null,
        createdByName: item.createdBy ?? null,
        createdByUserId: item.createdByUserId ?? null,
        changedByName: item.changedBy ?? null,
        changedByUserId: item.changedByUserId ?? null,
      };
      items(db).add(row, id);
    }
  }

  function importRecipe(recipe: Recipe, recipeId: number): void {
    const model = recipeModel.parse(newRecipePayload(recipe));
    recipes(db).add({ ...model, ...documentOf(recipe) }, recipeId);
    for (const [row, id] of synced(recipe.ingredients)) {
      const fields = {
        ...newIngredientPayload(row),
        ...quantityOf(row.qty),
        isChecked: row.checked,
      };
      const parentIngredientId = serverIdOf(recipe.ingredients, row.parentId);
      ingredients(db).add({ ...ingredientModel.parse(fields), recipeId, parentIngredientId }, id);
    }
    for (const [row, id] of synced(recipe.steps)) {
      const fields = stepModel.parse({ ...row, isChecked: row.checked });
      steps(db).add(
        { ...fields, recipeId, parentStepId: serverIdOf(recipe.steps, row.parentId) },
        id,
      );
    }
  }

  function importPlace(place: MapPlace, id: number): void {
    const ownerUserId = ownerOf(place);
    const model = placeModel.parse(newMapPlacePayload(place));
    places(db).add({ ...model, ownerUserId, deletedDate: place.deletedAt ?? null }, id);
    if (ownerUserId === userId) return;
    upsert(mapShares(db), "ownerUserId", { ...unshared(ownerUserId), linkUserIds: [userId] });
  }

  for (const [folder, id] of synced(state.folders)) {
    folders(db).add({ ...folderModel.parse(newFolderPayload(folder)), ...own }, id);
  }
  const allLists = [...state.lists, { ...state.basket, source: "basket" }, ...state.trash];
  for (const entry of synced(allLists)) importList(...entry);
  for (const entry of synced([...state.recipes, ...state.recipeTrash])) importRecipe(...entry);
  for (const entry of synced([...state.mapPlaces, ...state.mapPlaceTrash])) importPlace(...entry);
  for (const [store, id] of synced(state.stores)) {
    const fields = { ...newStorePayload(store), photos: normalizePhotoRefs(store.photos) };
    stores(db).add({ ...storeModel.parse(fields), ...own }, id);
  }
  for (const [reminder, id] of synced(state.reminders)) {
    reminders(db).add({ ...reminderModel.parse(newReminderPayload(reminder)), ...own }, id);
  }

  const { limit, spent, month } = state.budget;
  if (limit || spent || month) budgets(db).add({ limit, spent, month, userId });
  if (state.cycleSettings.isEnabled || state.cycleSettings.lastPeriodStart) {
    cycleSettings(db).add({ ...cycleSettingsModel.parse(state.cycleSettings), userId });
  }
  for (const log of state.cycleLogs) cycleLogs(db).add({ ...cycleLogModel.parse(log), userId });
  accounts(db).update(account.id, {
    activeShoppingListId: serverIdOf(allLists, state.activeListId),
  });
}
