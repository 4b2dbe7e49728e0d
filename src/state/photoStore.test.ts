/*
 * Runs the photo store against an in-memory IndexedDB, covering the life of a photo and the
 * recovery from a failed opening.
 */
import "fake-indexeddb/auto";
import { IDBFactory } from "fake-indexeddb";
import { beforeEach, expect, it, vi } from "vitest";

let store: typeof import("./photoStore");

beforeEach(async () => {
  // The open database and the flag for having asked about persistence live in module variables, so
  // each test needs a fresh import as well as an empty database.
  vi.resetModules();
  vi.stubGlobal("indexedDB", new IDBFactory());
  store = await import("./photoStore");
});

it("keeps photos until they are deleted, and asks the browser once not to evict them", async () => {
  const persist = vi.fn(async () => true);
  vi.stubGlobal("navigator", { ...navigator, storage: { persist } });
  // The same data saved twice gets two ids, so replacing the second photo leaves the first alone.
  const [first, second] = [await store.savePhoto("data:a"), await store.savePhoto("data:a")];
  expect(persist).toHaveBeenCalledTimes(1);
  await store.putPhoto(second, "data:b");
  expect(await store.getPhotos([first, second, "none"])).toEqual({
    [first]: "data:a",
    [second]: "data:b",
  });
  await store.deletePhotos([first, "none"]);
  expect(await store.getPhotos([first, second])).toEqual({ [second]: "data:b" });
});

it("reopens the database after a failure, and skips it for an empty request", async () => {
  // Only the first opening throws; later calls reach the fake database again.
  const open = vi.spyOn(indexedDB, "open").mockImplementationOnce(() => {
    throw new Error("no room");
  });
  await store.deletePhotos([]);
  expect(await store.getPhotos([])).toEqual({});
  expect(open).not.toHaveBeenCalled();
  // The rejected opening must not stay cached, or the second save would fail with the same error.
  await expect(store.savePhoto("data:a")).rejects.toThrow("no room");
  await expect(store.savePhoto("data:a")).resolves.toMatch(/^p/);
});
