import { autoCategorize } from "../../lists/autoCategory";
import { listOperations } from "../../lists/listOperations";
import type { NewItem } from "../../lists/rules/addItems";
import { currentState } from "../../state/appState";
import { defaultNewListName } from "../../state/listConstants";
import { categoryOf, otherCategory } from "../../state/listModel/categoryLevels";
import { liveItems } from "../../state/listModel/itemTree";
import type { ShoppingList } from "../../state/types";
import { suggestListName } from "../../sync/calls/dictation";

const minItemsForAutoName = 3;

/** Adds a list and makes it the active one. */
export function addActiveList(fields: Pick<ShoppingList, "name" | "shop">): string | null {
  const list = listOperations.addList({ ...fields, name: fields.name || defaultNewListName });
  if (!list.ok) return null;
  listOperations.setActive(list.id);
  return list.id;
}

/** Adds the items in one write; those without a category get one from the server afterwards. */
export function addAndCategorize(listId: string, items: readonly NewItem[]) {
  const result = listOperations.addItems(listId, items);
  for (const [position, id] of (result.ok ? result.ids : []).entries()) {
    const item = items[position];
    if (item?.name && categoryOf(item) === otherCategory) autoCategorize(listId, id, item.name);
  }
  return result;
}

/** Neither the main basket nor a list in the trash is among `lists`. */
function unnamedList(listId: string): ShoppingList | undefined {
  const list = currentState().lists.find(({ id }) => id === listId);
  return list && !list.locked && ["", defaultNewListName].includes(list.name.trim())
    ? list
    : undefined;
}

/** Names a list that still has the default name after its items, unless the user is quicker. */
export async function autoNameList(listId: string, logTag: string): Promise<void> {
  const names = liveItems(unnamedList(listId)?.items).map(({ name }) => name);
  if (names.length < minItemsForAutoName) return;
  try {
    const name = await suggestListName(names);
    if (name && unnamedList(listId)) listOperations.renameList(listId, name);
  } catch (error) {
    console.warn(`[${logTag}] name failed`, error);
  }
}
