import "fake-indexeddb/auto";
import { beforeEach, describe, expect, it, vi } from "vitest";
import { appStateAtom, appStore, currentState } from "../../state/appState";
import { getPhotos, putPhoto } from "../../state/photoStore";
import { mergedAtAtom } from "../../sync/initialSync";
import { clientToServerAtom, syncQueueAtom } from "../../sync/pendingChanges";
import { listOperations } from "../listOperations";
import { listOf, queued, startWith } from "../testLists";
import { trashDaysLeft } from "./trashExpiry";
import { listTrash, mapPlaceTrash } from "./trashKinds";
import { emptyTrash, expireTrash, purgeFromTrash, restoreFromTrash } from "./trashOperations";

const now = Date.parse("2026-12-26T12:00:00Z");
const ago = (days: number) => new Date(now - days * 86_400_000).toISOString();

beforeEach(() => {
  vi.useFakeTimers({ now, toFake: ["Date"] });
  return () => vi.useRealTimers();
});

it.each([
  [ago(29.99), 1],
  [ago(0), 30],
  [ago(31), 0],
  ["?", 30],
])("an entry deleted at %j has %i days left", (deletedAt, days) => {
  expect(trashDaysLeft({ deletedAt })).toBe(days);
});

it("expires entries and their photos after thirty days", async () => {
  await putPhoto("p", "data");
  const old = listOf("old", [], { deletedAt: ago(31), photos: ["p"] });
  const unsynced = { ...old, id: "new", serverId: null };
  startWith([], { trash: [old, unsynced, listOf("undated", [], { deletedAt: "?" })] });
  const stop = expireTrash();
  // It may have been restored on another device.
  expect(currentState().trash.map(({ id }) => id)).toEqual(["old", "undated"]);
  appStore.set(mergedAtAtom, now - 2 * 86_400_000);
  expect(currentState().trash.map(({ id }) => id)).toEqual(["old", "undated"]);
  appStore.set(mergedAtAtom, now);
  expect(currentState().trash.map(({ id }) => id)).toEqual(["undated"]);
  await vi.waitFor(async () => expect(await getPhotos(["p"])).toEqual({}));
  appStore.set(appStateAtom, (current) => ({ ...current, trash: [old] }));
  expect(currentState().trash).toEqual([]);
  expect(queued()).toEqual([]);
  stop();
});

it("restores a list as it was", () => {
  startWith([listOf("l", ["mléko"], { fav: true, order: 3 })]);
  const [before] = currentState().lists;
  listOperations.removeList("l");
  expect(restoreFromTrash(listTrash, "l")).toEqual(before);
  expect(currentState()).toMatchObject({ lists: [before], trash: [] });
  expect(queued()).toEqual(["delete list l", "update listRestore l {}"]);
  expect(restoreFromTrash(listTrash, "l")).toBeNull();
});

it.each([
  [false, ["create mapPlace m"]],
  [true, []],
])(
  "uploads a restored place that the server lacks (device-only: %s)",
  (localMapPlacesOnly, ops) => {
    const place = {
      id: "m",
      name: "Studánka",
      symbol: "star",
      lat: 50,
      lng: 14,
      deletedAt: ago(1),
    };
    startWith([], { mapPlaceTrash: [place], prefs: { localMapPlacesOnly } });
    restoreFromTrash(mapPlaceTrash, "m");
    const queue = appStore.get(syncQueueAtom);
    expect(queue.map((op) => `${op.type} ${op.entity} ${op.clientId}`)).toEqual(ops);
  },
);

it("restores a place that never was in the trash, once", () => {
  const place = { id: "m", name: "Trh" };
  startWith([], { mapPlaces: [place] });
  restoreFromTrash(mapPlaceTrash, "m", place);
  expect(currentState().mapPlaces).toEqual([place]);
});

describe("purging", () => {
  it("queues a purge for each synced list, as others may be in the server's trash", () => {
    const trash = ["a", "b", "c"].map((id) => listOf(id, []));
    startWith([], { trash: [...trash, listOf("new", [], { serverId: null })] });
    purgeFromTrash(listTrash, "b");
    emptyTrash(listTrash);
    expect(queued()).toEqual(["b", "a", "c"].map((id) => `delete listTrashPurge ${id}`));
    expect(currentState().trash).toEqual([]);
  });

  function deleteNewList(): string {
    startWith([]);
    const list = listOperations.addList({ name: "Víkend" });
    const id = list.ok ? list.id : "";
    for (const name of ["mléko", "chléb"]) {
      const item = listOperations.addItem(id, { name });
      if (item.ok) listOperations.toggleItem(id, item.id);
    }
    listOperations.removeItems(id, [currentState().lists[0]?.items[0]?.id ?? ""]);
    return id;
  }

  it("drops the queued ops of a list that was never synced", () => {
    const id = deleteNewList();
    listOperations.removeList(id);
    purgeFromTrash(listTrash, id);
    expect(queued()).toEqual([]);
  });

  it("queues a purge when the list's create is in flight", () => {
    const id = deleteNewList();
    appStore.set(clientToServerAtom, { [id]: null });
    listOperations.removeList(id);
    purgeFromTrash(listTrash, id);
    appStore.set(clientToServerAtom, {});
    const [create, ...rest] = queued();
    expect([create, ...rest.slice(-2)]).toEqual([
      "create list Víkend",
      `delete list ${id}`,
      `delete listTrashPurge ${id}`,
    ]);
  });
});
