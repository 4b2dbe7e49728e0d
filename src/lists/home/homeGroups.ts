import { shownCategoryOf } from "../../catalogue/categories";
import { isLiveItem } from "../../state/listModel/itemTree";
import { isListComplete } from "../../state/listModel/listTotals";
import type { Folder, Prefs, ShoppingList } from "../../state/types";
import type { CategoryMap } from "../rules/cartSort";

/** A drop container on the home page: the open lists, the finished ones or a folder. */
export type Shelf = "root" | "done" | `folder:${string}`;

export function folderOfShelf(shelf: Shelf): string | null {
  return shelf.startsWith("folder:") ? shelf.slice("folder:".length) : null;
}

export const allCategories = "vse";

export function usedCategories(
  lists: readonly ShoppingList[],
  categories: CategoryMap,
): Set<string> {
  const items = lists.flatMap((list) => list.items.filter(isLiveItem));
  return new Set(items.map((item) => shownCategoryOf(item, categories)));
}

function isGroupedAsDone(list: ShoppingList, prefs: Prefs): boolean {
  return prefs.doneCarts !== "keep" && isListComplete(list, prefs);
}

/** The list that a home page shows as its hero card, if any. */
export function heroList(activeList: ShoppingList | null, prefs: Prefs): ShoppingList | null {
  const isShown = prefs.heroActiveList && activeList && !isGroupedAsDone(activeList, prefs);
  return isShown ? activeList : null;
}

interface HomeView {
  lists: readonly ShoppingList[];
  activeList: ShoppingList | null;
  folders: readonly Folder[];
  prefs: Prefs;
  categories: CategoryMap;
  /** The chosen filter. */
  category: string;
}

export interface HomeGroups {
  hero: ShoppingList | null;
  folders: { folder: Folder; lists: ShoppingList[] }[];
  root: ShoppingList[];
  done: ShoppingList[];
}

/** Splits the lists into the hero, the folders, and the unfiled open and finished ones. */
export function homeGroups(view: HomeView): HomeGroups {
  const { lists, activeList, folders, prefs, categories, category } = view;
  const isDone = (list: ShoppingList) => isGroupedAsDone(list, prefs);
  const hero = heroList(activeList, prefs);

  const matches = (list: ShoppingList) =>
    category === allCategories || usedCategories([list], categories).has(category);
  const shown = lists.filter((list) => list.id !== hero?.id && matches(list));
  const folderIds = new Set(folders.map(({ id }) => id));
  const unfiled = shown.filter(({ folderId }) => !folderId || !folderIds.has(folderId));
  return {
    hero,
    folders: folders.map((folder) => ({
      folder,
      lists: shown.filter(({ folderId }) => folderId === folder.id),
    })),
    root: unfiled.filter((list) => !isDone(list)),
    done: unfiled.filter(isDone),
  };
}

export function listsOnShelf(groups: HomeGroups, shelf: Shelf): ShoppingList[] {
  const folderId = folderOfShelf(shelf);
  if (!folderId) return shelf === "done" ? groups.done : groups.root;
  return groups.folders.find(({ folder }) => folder.id === folderId)?.lists ?? [];
}
