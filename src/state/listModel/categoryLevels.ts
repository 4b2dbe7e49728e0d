import type { CategoryLevel, ListItem, Prefs, ShoppingList } from "../types";
import { childItems, itemById } from "./itemTree";

/** The fallback for items without a category. */
export const otherCategory = "ostatni";

export function categoryOf(item: Pick<ListItem, "category">): string {
  return item.category || otherCategory;
}

/** The sections that a level shows although no item is in them. */
export function emptyCategoriesOf(owner: CategoryLevel | null | undefined): string[] {
  return [...new Set(owner?.emptyCategories)];
}

export function categoriesInFirstSeenOrder(items: readonly ListItem[]): string[] {
  return [...new Set(items.map(categoryOf))];
}

/**
 * The order of a level's sections after a change of its items. A section that lost its last item
 * keeps its place if it is passed in `extraKeys`.
 */
export function mergeCategoryOrder(
  stored: readonly string[] | null | undefined,
  before: readonly ListItem[],
  after: readonly ListItem[],
  extraKeys: readonly string[] = [],
): string[] {
  const start = stored?.length
    ? stored
    : categoriesInFirstSeenOrder(before.length ? before : after);
  return [...new Set([...start, ...categoriesInFirstSeenOrder(after), ...extraKeys])];
}

/** The record that stores a level's sections: the parent item, or the list for the top level. */
export function levelOwner(list: ShoppingList, parentId: string | null | undefined): CategoryLevel {
  return parentId ? (itemById(list.items, parentId) ?? {}) : list;
}

/** The categories that a level shows, with items or without. */
export function sectionsOfLevel(
  list: ShoppingList,
  parentId: string | null | undefined,
  { keepEmptyCategories }: Pick<Prefs, "keepEmptyCategories">,
): string[] {
  const owner = levelOwner(list, parentId);
  return [
    ...emptyCategoriesOf(owner),
    ...childItems(list.items, parentId).map(categoryOf),
    ...((keepEmptyCategories && owner.categoryOrder) || []),
  ];
}

export function withLevel(
  list: ShoppingList,
  parentId: string | null | undefined,
  level: CategoryLevel,
): ShoppingList {
  if (!parentId) return { ...list, ...level };
  const change = (item: ListItem) => (item.id === parentId ? { ...item, ...level } : item);
  return { ...list, items: list.items.map(change) };
}

/** Replaces a list's items. The sections in `leftKeys` keep their position even if now empty. */
export function withLevelItems(
  list: ShoppingList,
  parentId: string | null | undefined,
  items: ListItem[],
  leftKeys: readonly string[] = [],
): ShoppingList {
  const owner = levelOwner(list, parentId);
  const emptyCategories = emptyCategoriesOf(owner);
  const categoryOrder = mergeCategoryOrder(
    owner.categoryOrder,
    childItems(list.items, parentId),
    childItems(items, parentId),
    [...emptyCategories, ...leftKeys],
  );
  return withLevel({ ...list, items }, parentId, { emptyCategories, categoryOrder });
}
