import { liveItems } from "../state/listModel/itemTree";
import type { AppState, ListItem, Recipe, ShoppingList } from "../state/types";
import { foldSearchText } from "../utils/foldSearchText";

const maxItems = 8;

/** Items with the same name: the first one, its list, and how many lists contain one. */
interface FoundItem {
  item: ListItem;
  listId: string;
  listCount: number;
}

export interface SearchResults {
  items: FoundItem[];
  lists: ShoppingList[];
  recipes: Recipe[];
}

/** The records whose name contains the query; null for a blank query. */
export function searchRecords(
  { lists, recipes }: Pick<AppState, "lists" | "recipes">,
  query: string,
): SearchResults | null {
  const wanted = foldSearchText(query.trim());
  if (!wanted) return null;
  const matches = (text: string | undefined) => foldSearchText(text).includes(wanted);
  return {
    items: findItems(lists, wanted),
    lists: lists.filter(({ name, shop }) => matches(name) || matches(shop)),
    recipes: recipes.filter(({ name }) => matches(name)),
  };
}

function findItems(lists: readonly ShoppingList[], wanted: string): FoundItem[] {
  const found = new Map<string, FoundItem>();
  for (const { id: listId, items } of lists) {
    const namesHere = new Set<string>();
    for (const item of liveItems(items)) {
      const name = foldSearchText(item.name);
      if (!name.includes(wanted) || namesHere.has(name)) continue;
      namesHere.add(name);
      const known = found.get(name);
      if (known) known.listCount += 1;
      else found.set(name, { item, listId, listCount: 1 });
    }
  }
  return [...found.values()].slice(0, maxItems);
}
