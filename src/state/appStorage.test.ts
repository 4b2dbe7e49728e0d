import { Preferences } from "@capacitor/preferences";
import { beforeEach, describe, expect, it, vi } from "vitest";
import { appStorage, flushNativeMirror, freezeAppStorage, storedElsewhere } from "./appStorage";
import { mirrorCountKey } from "./storageKeys";
import { onStorageFull } from "./storedText";

vi.mock("../native/platform", () => ({ isNativeApp: () => true }));
vi.mock("@capacitor/preferences", () => ({
  Preferences: { set: vi.fn(), get: async () => ({ value: null }) },
}));

const key = "zelvio_client_to_server";
const queueKey = "zelvio_sync_queue";
const set = vi.mocked(Preferences.set);
const mirrored = () =>
  set.mock.calls.flatMap(([written]) => (written.key === mirrorCountKey ? [] : written.value));

beforeEach(async () => {
  vi.useFakeTimers();
  set.mockReset();
  set.mockResolvedValue();
  await flushNativeMirror();
  set.mockClear();
  localStorage.clear();
});

describe("the native mirror", () => {
  it("is written 300 ms after the first change, with the latest value", async () => {
    for (const [value, pause] of [
      [1, 100],
      [2, 150],
      [3, 49],
    ] as const) {
      appStorage.setItem(key, [value]);
      await vi.advanceTimersByTimeAsync(pause);
    }
    expect(mirrored()).toEqual([]);
    await vi.advanceTimersByTimeAsync(1);
    expect(mirrored()).toEqual(["[3]"]);

    appStorage.setItem(key, [4]);
    await vi.advanceTimersByTimeAsync(300);
    expect(mirrored()).toEqual(["[3]", "[4]"]);
  });

  it("is written at once on a flush", async () => {
    appStorage.setItem(key, [1]);
    await flushNativeMirror();
    await vi.runAllTimersAsync();
    expect(mirrored()).toEqual(["[1]"]);
  });

  it("retries a failed write with the next batch, unless there is a newer value", async () => {
    vi.spyOn(console, "warn").mockReturnValue();
    set.mockRejectedValueOnce(new Error("busy"));
    appStorage.setItem(key, [1]);
    await flushNativeMirror();
    await flushNativeMirror();
    expect(mirrored()).toEqual(["[1]", "[1]"]);

    let fail = (_: Error) => {};
    set.mockReturnValueOnce(
      new Promise((_, reject) => {
        fail = reject;
      }),
    );
    appStorage.setItem(key, [2]);
    const slow = flushNativeMirror();
    appStorage.setItem(key, [3]);
    await flushNativeMirror();
    fail(new Error("busy"));
    await slow;
    await flushNativeMirror();
    expect(mirrored().slice(2)).toEqual(["[2]", "[3]"]);
  });

  it("counts as the newer copy only once it has everything", async () => {
    set.mockRejectedValueOnce(new Error("no room"));
    appStorage.setItem(key, [1]);
    await flushNativeMirror();
    expect(localStorage.getItem(mirrorCountKey)).toBeNull();
    // The user leaves the app while a batch is under way.
    set.mockImplementationOnce(() => new Promise((stored) => setTimeout(stored, 50)));
    appStorage.setItem(key, [2]);
    await vi.advanceTimersByTimeAsync(300);
    const flushed = flushNativeMirror();
    await vi.advanceTimersByTimeAsync(50);
    await flushed;
    expect(localStorage.getItem(mirrorCountKey)).toBe("1");
    expect(set).toHaveBeenLastCalledWith({ key: mirrorCountKey, value: "1" });
  });

  it("gets what a full localStorage rejects, and the user is told once", async () => {
    vi.spyOn(console, "warn").mockReturnValue();
    const setItem = () => {
      throw new DOMException("full", "QuotaExceededError");
    };
    vi.stubGlobal("localStorage", { getItem: () => null, setItem });
    const tell = vi.fn();
    onStorageFull(tell);
    appStorage.setItem(key, [1]);
    appStorage.setItem(key, [2]);
    await flushNativeMirror();
    expect(mirrored()).toEqual(["[2]"]);
    // So that the next start takes the native copy.
    expect(set).toHaveBeenLastCalledWith({ key: mirrorCountKey, value: "1" });
    expect(localStorage.getItem(mirrorCountKey)).toBeNull();
    expect(appStorage.getItem(key, [])).toEqual([2]);
    expect(tell).toHaveBeenCalledTimes(1);

    vi.unstubAllGlobals();
    appStorage.setItem("another", [3]);
    expect(localStorage.getItem(key)).toBe("[2]");
  });
});

it("stores no change while frozen, but does so later", async () => {
  appStorage.setItem(key, ["mine"]);
  const unfreeze = freezeAppStorage();
  localStorage.setItem(key, '["theirs"]');
  appStorage.setItem(key, ["mine", "late"]);
  await flushNativeMirror();
  await vi.runAllTimersAsync();
  expect(localStorage.getItem(key)).toBe('["theirs"]');
  expect(mirrored()).toEqual(['["mine"]']);

  unfreeze();
  await flushNativeMirror();
  expect(localStorage.getItem(key)).toBe('["mine","late"]');
  expect(mirrored()).toContain('["mine","late"]');
});

it("throttles the writes of a large tree, but not the queue, and flushes it when the page is hidden", async () => {
  const long = "x".repeat(200_000);
  const treeKey = "kvelo_v1";
  const storedEnd = (of = treeKey) => localStorage.getItem(of)?.slice(-4);
  for (const change of [1, 2, 3]) appStorage.setItem(queueKey, [long, change]);
  expect(storedEnd(queueKey)).toBe('",3]');

  appStorage.setItem(treeKey, [long, 1]);
  appStorage.setItem(treeKey, [long, 2]);
  expect(storedEnd()).toBe('",1]');
  await vi.runAllTimersAsync();
  expect(storedEnd()).toBe('",2]');
  // A stream of changes doesn't postpone the write for ever.
  for (const change of [3, 4, 5, 6, 7, 8]) {
    appStorage.setItem(treeKey, [long, change]);
    await vi.advanceTimersByTimeAsync(399);
  }
  expect(storedEnd()).toBe('",8]');

  const heard = vi.fn();
  const stop = appStorage.subscribe(treeKey, heard, []);
  appStorage.setItem(treeKey, [long, 3]);
  dispatchEvent(new StorageEvent("storage", { key: treeKey, newValue: "[4]" }));
  dispatchEvent(new Event("pagehide"));
  expect(storedEnd()).toBe('",3]');
  expect(heard).not.toHaveBeenCalled();
  stop();

  vi.spyOn(document, "hasFocus").mockReturnValue(false);
  appStorage.setItem(treeKey, [long, 4]);
  expect(storedEnd()).toBe('",4]');
});

it("follows other tabs, also after a restore from the back/forward cache", () => {
  const changed = vi.fn();
  const stop = appStorage.subscribe(key, changed, []);
  const told = (newValue: string | null, stored = newValue) => {
    if (stored === null) localStorage.removeItem(key);
    else localStorage.setItem(key, stored);
    dispatchEvent(new StorageEvent("storage", { key, newValue }));
    return changed.mock.lastCall?.[0];
  };
  expect(told("[1]")).toEqual([1]);
  expect(told(null)).toEqual([]);
  // This tab wrote again before the other tab's event arrived.
  expect(told("[4]", "[5]")).toEqual([5]);

  localStorage.setItem(key, "[2]");
  document.dispatchEvent(new Event("visibilitychange", { bubbles: true }));
  expect(changed).toHaveBeenLastCalledWith([2]);

  stop();
  told("[3]");
  expect(changed).toHaveBeenCalledTimes(4);
});

it("doesn't take an emptied localStorage for a change by another tab", () => {
  appStorage.setItem(queueKey, [1]);
  localStorage.clear();
  expect(storedElsewhere(queueKey, [])).toBeUndefined();
  localStorage.setItem(queueKey, "[]");
  expect(storedElsewhere(queueKey, [])).toEqual([]);
});

const op = { id: "o", type: "update", entity: "item", payload: {}, parents: [] };

it.each<[string, unknown, object[]]>([
  ["that is null", null, []],
  ["that is no list", { 0: op }, []],
  ["with damaged entries", [null, 5, { ...op, payload: null }, { payload: {} }, op], [op]],
  ["with an entry without parents", [{ ...op, parents: undefined }], [op]],
])("reads what is left of a queue %s", (_name, stored, read) => {
  localStorage.setItem(queueKey, JSON.stringify(stored));
  expect(appStorage.getItem(queueKey, [])).toEqual(read);
});

it("reads unparsable JSON as the fallback", () => {
  vi.spyOn(console, "warn").mockReturnValue();
  localStorage.setItem(key, "[");
  expect(appStorage.getItem(key, [])).toEqual([]);
});
