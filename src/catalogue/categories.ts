import { categoryOf } from "../state/listModel/categoryLevels";
import type { ItemCategory, ListItem, MapSymbol } from "../state/types";
import { mapSymbolCategoryTable } from "./symbolCategories";

/** For items that fit into none of the user's categories. */
export const unassignedCategory: ItemCategory = {
  key: "neprirazeno",
  name: "Nepřiřazeno",
  iconName: "basket",
};

export const tasksCategory: ItemCategory = { key: "ukoly", name: "Úkoly", iconName: "memo" };

const otherCategory: ItemCategory = { key: "ostatni", name: "Ostatní", iconName: "package" };

/** The colours of categories in charts. */
export const categoryColors: Partial<Record<string, string>> = {
  pecivo: "#F59E0B",
  mlecne: "#3B82F6",
  ovoce: "#22C55E",
  zelenina: "#16A34A",
  maso: "#EF4444",
  drogerie: "#A855F7",
  napoje: "#06B6D4",
  ukoly: "#5E6AD2",
  ostatni: "#94A3B8",
  neprirazeno: "#94A3B8",
};

/** Candidates for the server's emoji suggestion. */
export const categoryEmojiChoices =
  "🍞 🥛 🥩 🍎 🥦 🥤 🍫 🧊 🧴 🧺 🧀 🥚 🐟 🍝 🧻 🍬 🧼 🌶️ 🥫 ☕ 🍺 🧂 🍯 🥐 🧺 🪥 💊 🐾 🌸 🍼".split(
    " ",
  );

/** Every category that an item can have, by key, including the map symbols. */
export function categoryMap(
  categories: readonly ItemCategory[],
  mapSymbols: readonly MapSymbol[],
): Record<string, ItemCategory> {
  return {
    [otherCategory.key]: otherCategory,
    [tasksCategory.key]: tasksCategory,
    [unassignedCategory.key]: unassignedCategory,
    ...mapSymbolCategoryTable(mapSymbols),
    ...Object.fromEntries(categories.map((category) => [category.key, category])),
  };
}

/**
 * The category that an item is shown under: "ostatni" if this device doesn't know its own, such as
 * one that the owner of a shared list has made. The item keeps its key.
 */
export function shownCategoryOf(
  item: Pick<ListItem, "category">,
  categories: Readonly<Record<string, unknown>>,
): string {
  const key = categoryOf(item);
  return categories[key] ? key : otherCategory.key;
}

export const isSameName = (one: string, other: string) => one.toLowerCase() === other.toLowerCase();
