import { appStateAtom, appStore, currentState } from "../state/appState";
import { defaultAppState } from "../state/defaultAppState";
import { childItems } from "../state/listModel/itemTree";
import { findList } from "../state/listModel/listRecords";
import { toastAtom } from "../state/toast";
import type { AppState, ListItem, ShoppingList } from "../state/types";
import { clientToServerAtom, syncQueueAtom } from "../sync/pendingChanges";

/** A tree of names: "vejce*" is ticked, and an array holds the children of the name before it. */
export type Names = (string | Names)[];

/** A list for tests, written as its names; ids are the names, server ids count from 1. */
export function listOf(id: string, names: Names, rest: Partial<ShoppingList> = {}): ShoppingList {
  const items: ListItem[] = [];
  const grow = (level: Names, parentId: string | null) => {
    let last = "";
    let sortOrder = 0;
    for (const entry of level) {
      if (typeof entry !== "string") grow(entry, last);
      else {
        last = entry.replace("*", "");
        const checked = entry.endsWith("*");
        const serverId = items.length + 1;
        items.push({ id: last, name: last, checked, parentId, serverId, sortOrder: sortOrder++ });
      }
    }
  };
  grow(names, null);
  return { id, name: id, serverId: 100, items, ...rest };
}

/** The inverse of `listOf`: a list's live items as names. */
export function namesOf(listId: string): Names {
  const items = findList(currentState(), listId)?.items;
  const read = (parentId: string | null): Names =>
    childItems(items, parentId).flatMap((item): Names => {
      const below = read(item.id);
      return [item.checked ? `${item.name}*` : item.name, ...(below.length ? [below] : [])];
    });
  return read(null);
}

/** Starts a test with these lists, signed in and with nothing queued. */
export function startWith(lists: ShoppingList[], rest: Partial<AppState> = {}): void {
  appStore.set(appStateAtom, {
    ...defaultAppState,
    auth: { mode: "logged", user: { name: "Jana" } },
    lists,
    ...rest,
  });
  appStore.set(syncQueueAtom, []);
  appStore.set(clientToServerAtom, {});
  appStore.set(toastAtom, null);
}

/** The queued ops, one short line each. */
export function queued(): string[] {
  return appStore.get(syncQueueAtom).map(({ type, entity, clientId, payload }) => {
    const fields = type === "update" ? ` ${JSON.stringify(payload)}` : "";
    return `${type} ${entity} ${type === "create" ? payload.name : clientId}${fields}`;
  });
}

export function toast(): string | undefined {
  return appStore.get(toastAtom)?.text;
}
