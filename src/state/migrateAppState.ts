import { isRecord } from "../utils/isRecord";
import { makeCountdownsSmall, moveCountdownSizes } from "./countdownSizes";
import { builtInCategories, defaultAppState, defaultBasket } from "./defaultAppState";
import { withoutDemoLists } from "./demoLists";
import { newClientId } from "./ids";
import { basketEmoji, defaultListColor } from "./listConstants";
import { reissueRowIds, repairRecipeRowIds } from "./recipeRowIds";
import {
  type AppState,
  type ListItem,
  type MigrationMarker,
  migrationMarkers,
  type Recipe,
  type ShoppingList,
  type StoredPrefs,
} from "./types";

type Stored = Record<string, unknown>;

/** Upgrades a stored tree of any version. Corrupt values are dropped or repaired one by one. */
export function migrateAppState(stored: unknown): AppState {
  if (!isRecord(stored)) return defaultAppState;
  let state = overDefaults(withoutLegacyKeys(stored));
  if (state.auth.mode === "logged") state = withoutDemoLists(state);
  for (const marker of migrationMarkers) {
    if (!stored[marker]) state = { ...(oneTimeSteps[marker]?.(state) ?? state), [marker]: true };
  }
  return state;
}

const oneTimeSteps: Partial<Record<MigrationMarker, (state: AppState) => AppState>> = {
  autoColorReset: (state) => resetPrefs(state, "autoListColor"),
  emptyDeleteReset: (state) => resetPrefs(state, "deleteEmptyNoConfirm"),
  keepEmptyCategoriesReset: (state) => resetPrefs(state, "keepEmptyCategories"),
  wallpaperBlurReset: (state) => resetPrefs(state, "glassWallpaperBlur"),
  glassBlurFixed: (state) => resetPrefs(state, "glassBlur", "glassWallpaperBlur"),
  listsGrayReset: (state) => ({
    ...state,
    lists: state.lists.map((list) => ({ ...list, color: defaultListColor })),
  }),
  countdownSizeMigrated: moveCountdownSizes,
  countdownSizeSmallReset: makeCountdownsSmall,
  itemIdsFixed: withUniqueItemIds,
};

function resetPrefs(state: AppState, ...keys: (keyof StoredPrefs)[]): AppState {
  const prefs = { ...state.prefs };
  for (const key of keys) delete prefs[key];
  return { ...state, prefs };
}

function withoutLegacyKeys({ apiKey: _, customCategories, ...stored }: Stored): Stored {
  return {
    ...stored,
    categories: Array.isArray(stored.categories)
      ? stored.categories
      : [...builtInCategories, ...(Array.isArray(customCategories) ? customCategories : [])],
    basket: Array.isArray(stored.basket) ? basketOf(stored.basket) : stored.basket,
  };
}

/** Before it became a list of its own, the basket was an array of `{ text, checked }`. */
function basketOf(entries: Stored[]): Stored {
  const items = records(entries).map(({ id, text, checked, createdAt }, position) => ({
    id: id || `bn_${position}`,
    name: text || "",
    checked: Boolean(checked),
    fav: false,
    qty: "",
    price: null,
    category: "ostatni",
    photos: [],
    parentId: null,
    sortOrder: position,
    ...(createdAt ? { createdAt } : {}),
  }));
  return { ...defaultBasket, items };
}

/** The fields that identify and name a branch's records. The UI assumes that both are strings. */
const textFields: Partial<Record<string, [id: string, name: string]>> = {
  categories: ["key", "name"],
  customMealTypes: ["key", "label"],
  folders: ["id", "name"],
  history: ["id", "name"],
  mapPlaces: ["id", "name"],
  mapPlaceTrash: ["id", "name"],
  notifications: ["id", "title"],
  recipes: ["id", "name"],
  recipeTrash: ["id", "name"],
  sharedUsers: ["userId", "name"],
  stores: ["id", "name"],
};

function repairBranch(key: string, branch: Stored[]): Stored[] {
  const fields = textFields[key];
  if (!fields) return records(branch);
  const [id, name] = fields;
  return records(branch).map((row) => {
    const hasId = row[id] && typeof row[id] === "string";
    return withText(hasId ? row : { ...row, [id]: String(row[id] || newClientId()) }, name);
  });
}

function withText<Row extends object>(row: Row, field: string): Row {
  const text: unknown = row[field as keyof Row];
  return typeof text === "string" ? row : { ...row, [field]: String(text ?? "") };
}

/** A branch of the wrong type falls back to its default. */
function overDefaults(stored: Stored): AppState {
  const branches = Object.entries(defaultAppState).map(([key, fallback]) => {
    const branch = stored[key];
    if (Array.isArray(fallback)) {
      return [key, Array.isArray(branch) ? repairBranch(key, branch) : fallback];
    }
    if (isRecord(fallback)) return [key, isRecord(branch) ? branch : fallback];
    return [key, typeof branch === typeof (fallback ?? "") ? branch : fallback];
  });
  const state: AppState = { ...defaultAppState, ...stored, ...Object.fromEntries(branches) };
  return {
    ...state,
    prefs: withMapSymbolMode(state.prefs),
    lists: state.lists.map(withItems),
    trash: state.trash.map(withItems),
    basket: { ...withItems(state.basket), emoji: state.basket.emoji || basketEmoji },
    recipes: repairRecipeRowIds(state.recipes.map(withRows)),
    recipeTrash: state.recipeTrash.map(withRows),
  };
}

function withMapSymbolMode({ mapCluster, ...prefs }: StoredPrefs): StoredPrefs {
  if (mapCluster === undefined) return prefs;
  return { mapSymbolMode: mapCluster === false ? "plain" : "group", ...prefs };
}

// Lookups need an id, and the UI assumes that names and quantities are strings.
const withItems = (list: ShoppingList) => ({
  ...withValidArrays(list),
  id: list.id || newClientId("l"),
  name: String(list.name ?? ""),
  items: repairItems(list.items),
  removedItems:
    list.removedItems &&
    records(list.removedItems).map((entry) => ({ ...entry, items: repairItems(entry.items) })),
});

const repairItems = (items: ListItem[]) => records(items).map(repairItem);

function repairItem(item: ListItem): ListItem {
  const { id, name, qty = "" } = item;
  if (id && typeof name === "string" && typeof qty === "string") return withValidArrays(item);
  const texts = { name: String(name ?? ""), qty: String(qty ?? "") };
  return withValidArrays({ ...item, ...texts, id: id || newClientId("i") });
}

const arrayFields = ["photos", "emptyCategories", "categoryOrder"] as const;

/** Clears array fields that hold something else. */
function withValidArrays<Row extends Pick<ListItem, (typeof arrayFields)[number]>>(row: Row): Row {
  const damaged = arrayFields.filter((field) => field in row && !Array.isArray(row[field]));
  if (!damaged.length) return row;
  return { ...row, ...Object.fromEntries(damaged.map((field) => [field, undefined])) };
}

/** Older versions could generate duplicate ids, and only one item per id is rendered. */
function withUniqueItemIds(state: AppState): AppState {
  const repaired = (list: ShoppingList) => ({
    ...list,
    items: reissueRowIds(list.items, "i", new Set()),
  });
  return {
    ...state,
    lists: state.lists.map(repaired),
    trash: state.trash.map(repaired),
    basket: repaired(state.basket),
  };
}

const withRows = (recipe: Recipe) => ({
  ...recipe,
  ingredients: records(recipe.ingredients).map((row) => withText(row, "name")),
  steps: records(recipe.steps).map((row) => withText(row, "text")),
});

function records<Row>(rows: Row[]): Row[] {
  return Array.isArray(rows) ? rows.filter((row) => isRecord(row)) : [];
}
