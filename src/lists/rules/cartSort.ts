import { otherCategory } from "../../state/listModel/categoryLevels";
import { itemPrice } from "../../state/listModel/listTotals";
import type { ItemCategory, ListItem, Prefs } from "../../state/types";

export interface SortOption<Value> {
  value: Value;
  label: string;
}

export const itemSortOptions: readonly SortOption<Prefs["itemSort"]>[] = [
  { value: "manual", label: "Vlastní pořadí" },
  { value: "name", label: "Název A→Z" },
  { value: "nameDesc", label: "Název Z→A" },
  { value: "price", label: "Nejdražší první" },
];

export const categorySortOptions: readonly SortOption<Prefs["categorySort"]>[] = [
  { value: "manual", label: "Vlastní pořadí" },
  { value: "name", label: "Název A→Z" },
  { value: "count", label: "Nejvíc položek" },
];

export function sortOptionLabel(options: readonly SortOption<string>[], value: string): string {
  return (options.find((option) => option.value === value) ?? options[0])?.label ?? "";
}

const nameOrder = new Intl.Collator("cs", { sensitivity: "base", numeric: true });

/** A sorted copy, or the same array for manual order. */
export function sortItems(
  items: readonly ListItem[],
  mode: Prefs["itemSort"],
): readonly ListItem[] {
  if (mode === "name") return items.toSorted((a, b) => nameOrder.compare(a.name, b.name));
  if (mode === "nameDesc") return items.toSorted((a, b) => nameOrder.compare(b.name, a.name));
  if (mode !== "price") return items;
  const price = (item: ListItem) => itemPrice(item) ?? Number.NEGATIVE_INFINITY;
  return items.toSorted((a, b) => Math.sign(price(b) - price(a)) || 0);
}

/** Items of one category, under its key. */
export type CategoryGroup = readonly [category: string, items: readonly ListItem[]];

export type CategoryMap = Readonly<Record<string, ItemCategory | undefined>>;

export function sortCategoryGroups(
  groups: readonly CategoryGroup[],
  mode: Prefs["categorySort"],
  categories: CategoryMap,
): readonly CategoryGroup[] {
  if (mode === "count") return groups.toSorted(([, a], [, b]) => b.length - a.length);
  if (mode !== "name") return groups;
  const name = (key: string) => (categories[key] ?? categories[otherCategory])?.name ?? "";
  return groups.toSorted(([a], [b]) => nameOrder.compare(name(a), name(b)));
}
