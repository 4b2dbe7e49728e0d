/** The reads that make up an account. The mappers check the fields of their replies. */

import type { ServerId } from "../../state/types";
import { isRecord } from "../../utils/isRecord";
import { api } from "../api";
import type {
  BudgetDto,
  CycleLogDto,
  CycleSettingsDto,
  FolderDto,
  ItemDto,
  ListDto,
  MapPlaceDto,
  RecipeDto,
  SharedUserDto,
  StoreDto,
} from "../serverRecords";

const unexpected = (operation: string) => new Error(`Neočekávaná odpověď serveru: ${operation}`);

/** An empty reply must not read as an empty account, unless `ifEmpty` says what it means. */
async function read<Reply>(
  operation: string,
  body = {},
  ifEmpty: Partial<Reply> | null = null,
): Promise<Partial<Reply>> {
  const reply = (await api.post(`/api/${operation}`, body)) ?? ifEmpty;
  if (!isRecord(reply)) throw unexpected(operation);
  return reply as Partial<Reply>;
}

async function readAll<Dto>(operation: string, body = {}) {
  const { items, users } = await read<{ items: Dto[]; users: SharedUserDto[] }>(operation, body);
  if (!Array.isArray(items)) throw unexpected(operation);
  return { items, users: users ?? [] };
}

export function getShoppingLists({
  includeArchived = false,
  includeItems = false,
  onlyDeleted = false,
} = {}) {
  const body = { includeArchived, includeItems, onlyDeleted };
  return readAll<ListDto>("shopping-lists/GetShoppingLists", body);
}

export function getShoppingListById(id: ServerId) {
  const operation = "shopping-lists/GetShoppingListById";
  return read<{ shoppingList: ListDto; users: SharedUserDto[] }>(operation, { id });
}

export function getShoppingListItems(shoppingListId: ServerId) {
  return readAll<ItemDto>("shopping-list-items/GetShoppingListItems", { shoppingListId });
}

export function getRecipes({ includeItems = false, onlyDeleted = false } = {}) {
  return readAll<RecipeDto>("recipes/GetRecipes", { includeItems, onlyDeleted });
}

export function getMapPlaces({ onlyDeleted = false } = {}) {
  return readAll<MapPlaceDto>("map-places/GetMapPlaces", { onlyDeleted });
}

export const getFolders = () => readAll<FolderDto>("folders/GetFolders");

export const getStores = () => readAll<StoreDto>("stores/GetStores");

export function getMyBudget() {
  return read<{ budget: BudgetDto | null }>("budgets/GetMyBudget", {}, { budget: null });
}

export const getMyAvatar = () => read<{ avatar: unknown }>("account/GetMyAvatar");

export function getMyActiveShoppingList() {
  return read<{ shoppingListId: ServerId }>("account/GetMyActiveShoppingList");
}

export function getMyMenstrualCycle() {
  return read<{ settings: CycleSettingsDto | null; logs: CycleLogDto[]; gender: string | null }>(
    "menstrual-cycles/GetMyMenstrualCycle",
    {},
    { settings: null },
  );
}
