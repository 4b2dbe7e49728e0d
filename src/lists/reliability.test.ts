import fc from "fast-check";
import { beforeEach, expect, it, vi } from "vitest";
import { appStore, currentState } from "../state/appState";
import { defaultAppState } from "../state/defaultAppState";
import { childItems, itemById, liveItems } from "../state/listModel/itemTree";
import { allListsWithBasket, findList } from "../state/listModel/listRecords";
import { photoRefIds } from "../state/photoRefs";
import { prefsAtom } from "../state/prefs";
import { appStateKey, sandboxedKeys } from "../state/storageKeys";
import { toastAtom } from "../state/toast";
import type { AppState, ListItem, ShoppingList } from "../state/types";
import { syncQueueAtom } from "../sync/pendingChanges";
import { archiveList } from "./archiveList";
import { listOperations } from "./listOperations";
import { sweepRemovedItems } from "./removedItems";
import { rowUndoMs } from "./rows/undoableRemoval";
import { hideItem } from "./rules/removals";
import { startWith } from "./testLists";
import { TestServer } from "./testServer";
import { listTrash } from "./trash/trashKinds";
import { purgeFromTrash, restoreFromTrash } from "./trash/trashOperations";
import { checkStageOperations } from "./useCheckStages";

const deletedPhotos = vi.hoisted(() => new Set<string>());
vi.mock("../state/photoStore", () => ({
  async deletePhotos(ids: string[]) {
    for (const id of ids) deletedPhotos.add(id);
  },
}));

const lists = () => allListsWithBasket(currentState());

function localTree(items: readonly ListItem[], parentId: string | null = null): unknown[] {
  return childItems(items, parentId).map(({ id, name, checked, category, stageName = null }) => [
    [name, checked, category, stageName],
    localTree(items, id),
  ]);
}

let server: TestServer;
/** Each item has a unique photo id, which identifies it across moves and restores. */
let added: Set<string>;
/** Items of archived or purged lists. */
let discarded: Set<string>;
let lastRemoved = { listId: "", itemId: "" };
let closePage = () => {};
let isFull = false;

const photosIn = (listsAnywhere: readonly ShoppingList[]) =>
  listsAnywhere
    .flatMap(({ items, removedItems = [] }) => [items, ...removedItems.map((entry) => entry.items)])
    .flatMap((items) => items.flatMap(({ photos }) => photoRefIds(photos)));

const pick = <Value>(values: readonly Value[], by: number) => values[by % values.length];
const anyList = (by: number) => pick(lists(), by)?.id ?? "";
const anyItem = (listId: string, by: number) =>
  pick(liveItems(findList(currentState(), listId)?.items), by)?.id ?? "";

/** The random actions of the user, another tab, the device and the network. */
const steps = {
  add(a: number, b: number) {
    // The parent may be gone by now, or in another list.
    const parentId = pick([null, anyItem(anyList(a), b), anyItem(anyList(b), a)], b);
    const photos = Array.from({ length: 1 + (b % 3) }, (_, n) => `p${added.size + n}`);
    const items = photos.map((name, place) => {
      return { name, parentId, photos: [name], checked: (a + b + place) % 3 > 0 };
    });
    const result = listOperations.addItems(anyList(a), items);
    if (!result.ok) return;
    for (const photo of photos) added.add(photo);
    const seen = liveItems(findList(currentState(), anyList(a))?.items).map(({ id }) => id);
    expect(seen).toEqual(expect.arrayContaining(result.ids));
  },
  tick(a: number, b: number) {
    listOperations.toggleItem(anyList(a), anyItem(anyList(a), b), { direct: b % 3 > 0 });
  },
  renameStage(a: number) {
    checkStageOperations.rename("s", pick(["V košíku", "Mám"], a) ?? "");
  },
  recategorize(a: number, b: number) {
    const category = pick(["maso", "ovoce", null], b) ?? null;
    listOperations.updateItemCategory(anyList(a), anyItem(anyList(a), b), category);
  },
  remove(a: number, b: number) {
    const removed = { listId: anyList(a), itemId: anyItem(anyList(a), b) };
    if (listOperations.removeItem(removed.listId, removed.itemId).ok) lastRemoved = removed;
  },
  removeAtOnce(a: number, b: number) {
    listOperations.removeItem(anyList(a), anyItem(anyList(a), b), { undoable: false });
  },
  undo() {
    const action = appStore.get(toastAtom)?.action;
    const removed = () =>
      itemById(findList(currentState(), lastRemoved.listId)?.items, lastRemoved.itemId)?.removedAt;
    const isInTime = Date.now() < (removed() ?? 0) + rowUndoMs;
    const isThere = lists().some(({ id }) => id === lastRemoved.listId);
    action?.onClick();
    if (action && isInTime && isThere) expect(removed()).toBeUndefined();
    lastRemoved = { listId: "", itemId: "" };
  },
  restoreItem(a: number, b: number) {
    const entries = pick(lists(), a)?.removedItems ?? [];
    listOperations.restoreRemovedItem(anyList(a), pick(entries, b)?.id ?? "");
  },
  move(a: number, b: number) {
    const list = anyList(a);
    const place = { beforeId: anyItem(list, b + 1), category: pick(["maso", null], b) };
    listOperations.moveItem(list, anyItem(list, b), place);
  },
  dismissCategory(a: number, b: number) {
    listOperations.dismissCategory(anyList(a), "maso", null, b % 2 ? "move" : "delete");
  },
  copyList(a: number, b: number) {
    if (liveItems(pick(lists(), b)?.items).length < 20) {
      listOperations.copyListTo(anyList(a), anyList(b));
    }
  },
  moveList(a: number, b: number) {
    listOperations.moveListTo(anyList(a), anyList(b), { onlyUnchecked: a % 2 === 0 });
  },
  addList() {
    if (currentState().lists.length < 3) listOperations.addList({ name: "seznam" });
  },
  removeList(a: number) {
    listOperations.removeList(anyList(a));
  },
  restoreList(a: number) {
    restoreFromTrash(listTrash, pick(currentState().trash, a)?.id ?? "");
  },
  purgeList(a: number) {
    const list = pick(currentState().trash, a);
    if (!list) return;
    purgeFromTrash(listTrash, list.id);
    for (const photo of photosIn([list])) discarded.add(photo);
  },
  finishList(a: number) {
    const photos = photosIn([pick(lists(), a)].filter((list) => list !== undefined));
    if (!archiveList(anyList(a)).ok) return;
    for (const photo of photos) discarded.add(photo);
  },
  lock(a: number, b: number) {
    listOperations.setListLocked(anyList(a), b % 4 === 0);
  },
  wait(a: number) {
    vi.advanceTimersByTime(a * 2000);
  },
  sync(a: number, b: number) {
    server.flush(() => steps.tick(a, b));
    server.flush();
    expectSameOnServer();
  },
  /** Removes an item and closes within the undo window. */
  otherTab(a: number, b: number) {
    if (isFull) return;
    storeAll();
    const tree: AppState = JSON.parse(localStorage.getItem(appStateKey) ?? "");
    const change = hideItem(tree, anyList(a), anyItem(anyList(a), b), Date.now());
    if (typeof change === "string") return;
    const newValue = JSON.stringify(change.state);
    localStorage.setItem(appStateKey, newValue);
    dispatchEvent(new StorageEvent("storage", { key: appStateKey, newValue }));
  },
  fillStorage() {
    isFull = true;
  },
  reload() {
    if (isFull) {
      isFull = false;
      appStore.set(prefsAtom, {});
    }
    closePage();
    openPage();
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

const storeAll = () => dispatchEvent(new Event("pagehide"));

/** Simulates a reload: reads storage again and drops what was only in memory. */
function openPage(): void {
  appStore.set(toastAtom, null);
  const stops = [appStore.sub(syncQueueAtom, () => {}), sweepRemovedItems()];
  closePage = () => {
    storeAll();
    for (const stop of stops) stop();
    // Writes that didn't fit into storage are lost with the page.
    for (const key of sandboxedKeys) dispatchEvent(new StorageEvent("storage", { key }));
    const now = Date.now();
    vi.clearAllTimers();
    vi.setSystemTime(now);
  };
}

function start(): void {
  closePage();
  isFull = false;
  const checkStages = [{ id: "s", name: "V košíku", icon: "🛒" }];
  // A large tree is stored with a delay.
  const mapDrawings = { long: { active: "x".repeat(100_000) } };
  startWith([], { basket: defaultAppState.basket, prefs: { checkStages }, mapDrawings });
  storeAll();
  server = new TestServer();
  [added, discarded] = [new Set(), new Set()];
  deletedPhotos.clear();
  openPage();
}

function expectSoundTree(): void {
  const kept = new Set(photosIn([...lists(), ...currentState().trash]));
  expect(new Set([...added].filter((photo) => !kept.has(photo)))).toEqual(discarded);
  expect(deletedPhotos).toEqual(discarded);

  for (const { items } of lists()) {
    const ids = new Set(items.map(({ id }) => id));
    expect(items.filter(({ parentId }) => parentId && !ids.has(parentId))).toEqual([]);
    for (const parent of liveItems(items)) {
      const children = childItems(items, parent.id);
      if (children.length) expect(parent.checked).toBe(children.every(({ checked }) => checked));
    }
  }
}

/** Holds only while no removal is pending, because the server learns of those later. */
function expectSameOnServer(): void {
  expect(appStore.get(syncQueueAtom)).toEqual([]);
  if (lists().some(({ items }) => items.some(({ removedAt }) => removedAt))) return;
  const local = lists().filter(({ serverId }) => serverId);
  expect(server.trees()).toEqual(
    new Map(local.map(({ serverId, items }) => [serverId, localTree(items)])),
  );
}

it("never loses an item and keeps the server in step, for any sequence of actions", () => {
  const step = fc.tuple(
    fc.constantFrom(...allSteps, "tick", "tick", "remove", "undo", "undo", "sync", "wait"),
    // A small range, so that steps often hit the same record.
    fc.nat(4),
    fc.nat(7),
  );
  fc.assert(
    fc.property(fc.array(step, { maxLength: 60, size: "max" }), (sequence) => {
      start();
      for (const list of [0, 1]) {
        steps.addList();
        for (const parent of [0, 1, 2, 3]) steps.add(list, parent);
      }
      for (const [name, a, b] of sequence) {
        steps[name](a, b);
        expectSoundTree();
      }
      vi.advanceTimersByTime(4 * rowUndoMs);
      server.flush();
      expectSameOnServer();
    }),
    { numRuns: 80 },
  );
});
