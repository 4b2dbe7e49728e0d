import { shownCategoryOf } from "../../catalogue/categories";
import { explorerSource } from "../../state/explorer";
import { childItems } from "../../state/listModel/itemTree";
import { filterItemsByStatus, type ItemFilter } from "../../state/listModel/listTotals";
import { showCategoriesFor } from "../../state/prefs";
import type { CategoryLevel, ListItem, Prefs, ShoppingList } from "../../state/types";
import { type CategoryGroup, type CategoryMap, sortCategoryGroups, sortItems } from "./cartSort";

type Sourced = Pick<ShoppingList, "source">;

/** One level's items in display order. The explorer's list keeps the order of its route. */
export function orderedItems(
  items: readonly ListItem[],
  filter: ItemFilter,
  list: Sourced | null | undefined,
  prefs: Pick<Prefs, "itemSort" | "doneToBottom">,
): readonly ListItem[] {
  const shown = filterItemsByStatus(items, filter);
  if (list?.source === explorerSource) return shown;
  const sorted = sortItems(shown, prefs.itemSort);
  if (!prefs.doneToBottom) return sorted;
  return [...sorted.filter((item) => !item.checked), ...sorted.filter((item) => item.checked)];
}

type LevelOwner = CategoryLevel & Sourced & Pick<ShoppingList, "showCategories">;

/** Groups one level's items by category. Null when the level isn't grouped. */
export function groupItemsByCategory(
  owner: LevelOwner | null | undefined,
  items: readonly ListItem[],
  prefs: Pick<Prefs, "showCategories" | "categorySort">,
  categories: CategoryMap,
): readonly CategoryGroup[] | null {
  if (!owner || owner.source === explorerSource || !showCategoriesFor(owner, prefs)) return null;
  const groups = new Map<string, ListItem[]>(owner.categoryOrder?.map((key) => [key, []]));
  for (const item of items) {
    const key = shownCategoryOf(item, categories);
    const group = groups.get(key);
    if (group) group.push(item);
    else groups.set(key, [item]);
  }
  const filled = [...groups].filter(([, group]) => group.length);
  return sortCategoryGroups(filled, prefs.categorySort, categories);
}

/**
 * The category sections of the shown top-level items. Their order comes from all of the level's
 * items, ticked or not, so that a tick doesn't move its section.
 */
export function topSections(
  list: ShoppingList,
  shown: readonly ListItem[],
  prefs: Prefs,
  categories: CategoryMap,
): readonly CategoryGroup[] | null {
  const used = sortItems(childItems(list.items), prefs.itemSort).map((item) =>
    shownCategoryOf(item, categories),
  );
  const categoryOrder = [...new Set([...(list.categoryOrder ?? []), ...used])];
  return groupItemsByCategory({ ...list, categoryOrder }, shown, prefs, categories);
}

/** The top-level items in display order, section after section. */
export function topItemsAsShown(
  list: ShoppingList,
  prefs: Prefs,
  categories: CategoryMap,
): readonly ListItem[] {
  const items = orderedItems(childItems(list.items), "all", list, prefs);
  const groups = topSections(list, items, prefs, categories);
  return groups?.flatMap(([, group]) => group) ?? items;
}
