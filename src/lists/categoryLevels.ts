import type { CategoryLevel, ListItem } from "../state/types";

/** Where items without a category belong. */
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
 * keeps its place: name it among the extra keys.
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
