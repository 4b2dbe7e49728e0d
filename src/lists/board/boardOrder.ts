import { shownCategoryOf } from "../../catalogue/categories";
import { explorerSource } from "../../state/explorer";
import { emptyCategoriesOf } from "../../state/listModel/categoryLevels";
import { childItems } from "../../state/listModel/itemTree";
import type { ItemFilter } from "../../state/listModel/listTotals";
import { showCategoriesFor } from "../../state/prefs";
import type { ListItem, Prefs, ShoppingList } from "../../state/types";
import { flatGroupKey } from "../rows/boardDrop";
import { standsAsDone } from "../rows/useHeldRows";
import { type CategoryMap, sortCategoryGroups, sortItems } from "../rules/cartSort";

export interface BoardGroup {
  /** The category, or `flatGroupKey`. */
  key: string;
  items: readonly ListItem[];
}

export interface BoardOrder {
  grouped: boolean;
  groups: readonly BoardGroup[];
  /** Ticked rows, shown in one trailing group under all categories. */
  done: readonly ListItem[];
}

interface BoardView {
  list: ShoppingList;
  parentItem?: ListItem | null;
  itemFilter: ItemFilter;
  /** Rows just ticked or unticked that keep their old position for now. */
  heldToggleIds: ReadonlySet<string>;
  prefs: Prefs;
  categories: CategoryMap;
}

export const movesDoneToBottom = (list: ShoppingList, prefs: Pick<Prefs, "doneToBottom">) =>
  prefs.doneToBottom && list.source !== explorerSource;

/** Inline sub-items in display order. Ticked ones don't move to the bottom. */
export function inlineItems(
  list: ShoppingList,
  parentId: string,
  prefs: Pick<Prefs, "itemSort">,
): readonly ListItem[] {
  const children = childItems(list.items, parentId);
  return list.source === explorerSource ? children : sortItems(children, prefs.itemSort);
}

/** Filters, sorts and groups the rows of a board. */
export function boardOrder(view: BoardView): BoardOrder {
  const { list, parentItem, itemFilter, heldToggleIds, prefs } = view;
  const shown = childItems(list.items, parentItem?.id).filter(
    (item) => itemFilter === "all" || standsAsDone(item, heldToggleIds) === (itemFilter === "done"),
  );
  const isExplorer = list.source === explorerSource;
  const sorted = isExplorer ? shown : sortItems(shown, prefs.itemSort);
  const doneToBottom = movesDoneToBottom(list, prefs);
  const done = doneToBottom ? sorted.filter((item) => standsAsDone(item, heldToggleIds)) : [];
  const open = done.length ? sorted.filter((item) => !standsAsDone(item, heldToggleIds)) : sorted;

  if (isExplorer || !showCategoriesFor(list, prefs)) {
    const items = done.length ? [...open, ...done] : sorted;
    return { grouped: false, groups: [{ key: flatGroupKey, items }], done: [] };
  }
  return { grouped: true, groups: categoryGroups(view, sorted, open), done };
}

function categoryGroups(
  { list, parentItem, prefs, categories }: BoardView,
  sorted: readonly ListItem[],
  open: readonly ListItem[],
): BoardGroup[] {
  const owner = parentItem ?? list;
  const keyOf = (item: ListItem) => shownCategoryOf(item, categories);
  const groups = new Map<string, ListItem[]>(sorted.map((item) => [keyOf(item), []]));
  const seenKeys = [...groups.keys()];
  for (const item of open) groups.get(keyOf(item))?.push(item);

  const remembered = emptyCategoriesOf(owner).filter((key) => categories[key]);
  const order = owner.categoryOrder ?? [];
  const isShown = (key: string) =>
    groups.get(key)?.length ||
    remembered.includes(key) ||
    (prefs.keepEmptyCategories && (groups.has(key) || categories[key]));
  const keys = [...new Set([...order, ...seenKeys, ...remembered])].filter(isShown);
  const shown = keys.map((key) => [key, groups.get(key) ?? []] as const);
  return sortCategoryGroups(shown, prefs.categorySort, categories).map(([key, items]) => ({
    key,
    items,
  }));
}
