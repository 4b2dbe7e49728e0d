import fc from "fast-check";
import { beforeEach, expect, it, vi } from "vitest";
import { appStateAtom, appStore } from "../state/appState";
import { defaultAppState } from "../state/defaultAppState";
import { appStateKey } from "../state/storageKeys";
import { toastAtom } from "../state/toast";
import type { AppState, ListItem, ServerId, ShoppingList } from "../state/types";
import { syncQueueAtom } from "../sync/pendingChanges";
import type { Payload, SyncOp } from "../sync/syncOp";
import { remapQueueIds, removeOp } from "../sync/syncQueue";
import { listTrash } from "../trash/trashKinds";
import { restoreFromTrash } from "../trash/trashOperations";
import { childItems, liveItems } from "./itemTree";
import { allListsWithBasket } from "./listRecords";
import { listOperations } from "./operations";
import { itemUndoMs, sweepRemovedItems } from "./removedItems";
import { startWith } from "./testLists";

const state = () => appStore.get(appStateAtom);

/** The server's records: what it was told, under its own ids. */
class Server {
  private lastId = 0;
  readonly lists = new Map<ServerId, Payload>();
  readonly items = new Map<ServerId, Payload>();

  /** Takes the queue in, as far as the operations name records that it knows. */
  flush(): void {
    for (const { id } of appStore.get(syncQueueAtom)) {
      const op = appStore.get(syncQueueAtom).find((waiting) => waiting.id === id);
      if (!op || (op.type === "update" && !op.serverId && !op.clientId?.endsWith("singleton"))) {
        continue;
      }
      const serverId = this.take(op);
      appStore.set(syncQueueAtom, (queue) => removeOp(queue, id));
      if (op.type === "create" && op.clientId) {
        const { clientId } = op;
        appStore.set(syncQueueAtom, (queue) => remapQueueIds(queue, clientId, serverId));
        appStore.set(appStateAtom, (current) => withServerId(current, clientId, serverId));
      }
    }
  }

  private take({ type, entity, serverId, payload }: SyncOp): ServerId {
    const records = entity === "item" ? this.items : this.lists;
    if (type === "create") {
      records.set(++this.lastId, payload);
      return this.lastId;
    }
    if (entity === "listRestore") records.set(serverId, { ...records.get(serverId), gone: false });
    else if (type === "update") records.set(serverId, { ...records.get(serverId), ...payload });
    else if (entity === "list") records.set(serverId, { ...records.get(serverId), gone: true });
    else this.deleteItem(serverId);
    return serverId;
  }

  private deleteItem(id: ServerId): void {
    this.items.delete(id);
    for (const [below, { parentItemId }] of this.items)
      if (parentItemId === id) this.deleteItem(below);
  }

  tree(listId: ServerId, parentId: ServerId = null): unknown[] {
    return [...this.items]
      .filter(([, item]) => item.shoppingListId === listId && item.parentItemId === parentId)
      .sort(([a, x], [b, y]) => Number(x.sortOrder) - Number(y.sortOrder) || Number(a) - Number(b))
      .map(([id, { name, isChecked, category }]) => [
        name,
        Boolean(isChecked),
        category,
        this.tree(listId, id),
      ]);
  }
}

function withServerId(current: AppState, clientId: string, serverId: ServerId): AppState {
  const named = <Row extends { id: string }>(row: Row) =>
    row.id === clientId ? { ...row, serverId } : row;
  const list = (found: ShoppingList) => ({ ...named(found), items: found.items.map(named) });
  return {
    ...current,
    lists: current.lists.map(list),
    trash: current.trash.map(list),
    basket: list(current.basket),
  };
}

function localTree(items: readonly ListItem[], parentId: string | null = null): unknown[] {
  return childItems(items, parentId).map(({ id, name, checked, category }) => [
    name,
    Boolean(checked),
    category,
    localTree(items, id),
  ]);
}

let server: Server;
let named: Set<string>;
let stopSweep = () => {};
let isFull = false;

const pick = <Value>(values: readonly Value[], by: number) => values[by % values.length];
const anyList = (by: number) => pick(allListsWithBasket(state()), by)?.id ?? "";
const anyItem = (listId: string, by: number) =>
  pick(liveItems(allListsWithBasket(state()).find(({ id }) => id === listId)?.items), by);

function addNamed(listId: string, count: number, parentId?: string | null): void {
  const items = Array.from({ length: count }, (_, n) => ({ name: `${named.size + n}`, parentId }));
  if (listOperations.addItems(listId, items).ok) for (const { name } of items) named.add(name);
}

/** What a person, another tab, the device or the network may do next. */
const steps = {
  add(a: number, b: number) {
    addNamed(anyList(a), 1 + (b % 3), b % 2 ? anyItem(anyList(a), b)?.id : null);
  },
  tick(a: number, b: number) {
    listOperations.toggleItem(anyList(a), anyItem(anyList(a), b)?.id ?? "");
  },
  recategorize(a: number, b: number) {
    const category = pick(["maso", "ovoce", null], b) ?? null;
    listOperations.updateItemCategory(anyList(a), anyItem(anyList(a), b)?.id ?? "", category);
  },
  remove(a: number, b: number) {
    listOperations.removeItem(anyList(a), anyItem(anyList(a), b)?.id ?? "");
  },
  removeAtOnce(a: number, b: number) {
    const itemId = anyItem(anyList(a), b)?.id ?? "";
    listOperations.removeItem(anyList(a), itemId, { undoable: false });
  },
  undo() {
    appStore.get(toastAtom)?.action?.onClick();
  },
  restoreItem(a: number, b: number) {
    const list = pick(allListsWithBasket(state()), a);
    listOperations.restoreRemovedItem(anyList(a), pick(list?.removedItems ?? [], b)?.id ?? "");
  },
  move(a: number, b: number) {
    const item = anyItem(anyList(a), b);
    const beforeId = anyItem(anyList(a), b + 1)?.id;
    listOperations.moveItem(anyList(a), item?.id ?? "", {
      beforeId,
      category: pick(["maso", null], b),
    });
  },
  dismissCategory(a: number, b: number) {
    listOperations.dismissCategory(anyList(a), "maso", null, b % 2 ? "move" : "delete");
  },
  copyList(a: number, b: number) {
    if (state().lists.length < 6) listOperations.copyListTo(anyList(a), anyList(b));
  },
  moveList(a: number, b: number) {
    listOperations.moveListTo(anyList(a), anyList(b), { onlyUnchecked: a % 2 === 0 });
  },
  addList() {
    if (state().lists.length < 4) listOperations.addList({ name: "seznam" });
  },
  removeList(a: number) {
    listOperations.removeList(anyList(a));
  },
  restoreList(a: number) {
    restoreFromTrash(listTrash, pick(state().trash, a)?.id ?? "");
  },
  lock(a: number, b: number) {
    listOperations.setListLocked(anyList(a), b % 4 === 0);
  },
  wait(a: number) {
    vi.advanceTimersByTime((a % 10) * 1000);
  },
  sync() {
    server.flush();
  },
  otherTab() {
    window.dispatchEvent(new Event("pagehide"));
    const newValue = localStorage.getItem(appStateKey);
    if (isFull) return;
    window.dispatchEvent(new StorageEvent("storage", { key: appStateKey, newValue }));
  },
  fillStorage() {
    isFull = true;
  },
  makeRoom() {
    isFull = false;
    listOperations.addList({ name: "po úklidu" });
  },
  reload() {
    if (isFull) steps.makeRoom();
    window.dispatchEvent(new Event("pagehide"));
    stopTimers();
    appStore.set(toastAtom, null);
    stopSweep = sweepRemovedItems();
  },
};

const allSteps = Object.keys(steps) as (keyof typeof steps)[];

beforeEach(() => {
  const texts = new Map<string, string>();
  vi.stubGlobal("localStorage", {
    getItem: (key: string) => texts.get(key) ?? null,
    removeItem: (key: string) => texts.delete(key),
    setItem(key: string, text: string) {
      if (isFull) throw new DOMException("full", "QuotaExceededError");
      texts.set(key, text);
    },
  });
  vi.spyOn(console, "warn").mockImplementation(() => {});
  vi.useFakeTimers();
  return () => vi.useRealTimers();
});

function stopTimers(): void {
  stopSweep();
  const now = Date.now();
  vi.clearAllTimers();
  vi.setSystemTime(now);
}

function start(): void {
  stopTimers();
  isFull = false;
  startWith([], { basket: defaultAppState.basket });
  server = new Server();
  named = new Set();
  stopSweep = sweepRemovedItems();
}

function expectSoundTree(): void {
  const lists = allListsWithBasket(state());
  const kept = [...lists, ...state().trash].flatMap(({ items, removedItems = [] }) => [
    ...items,
    ...removedItems.flatMap((entry) => entry.items),
  ]);
  const names = new Set(kept.map(({ name }) => name));
  expect([...named].filter((name) => !names.has(name))).toEqual([]);

  for (const { items } of lists) {
    const ids = new Set(items.map(({ id }) => id));
    expect(items.filter(({ parentId }) => parentId && !ids.has(parentId))).toEqual([]);
    for (const parent of liveItems(items)) {
      const children = childItems(items, parent.id);
      if (children.length) expect(parent.checked).toBe(children.every(({ checked }) => checked));
    }
  }
}

it("never loses an item, and tells the server all, whatever happens in whatever order", () => {
  const step = fc.tuple(
    fc.constantFrom(...allSteps, "tick", "tick", "remove", "undo", "undo"),
    fc.nat(20),
    fc.nat(20),
  );
  fc.assert(
    fc.property(fc.array(step, { maxLength: 60, size: "max" }), (sequence) => {
      start();
      for (const list of [0, 1, 2]) {
        steps.addList();
        for (const parent of [0, 1, 2, 3]) steps.add(list, parent);
      }
      for (const [name, a, b] of sequence) {
        steps[name](a, b);
        expectSoundTree();
      }
      vi.advanceTimersByTime(4 * itemUndoMs);
      server.flush();
      for (const { id, serverId = null, items } of allListsWithBasket(state())) {
        expect([id, server.tree(serverId)]).toEqual([id, localTree(items)]);
      }
    }),
    { numRuns: 50 },
  );
});
