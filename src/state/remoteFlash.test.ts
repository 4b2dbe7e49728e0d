import { createStore } from "jotai";
import { beforeEach, expect, it, vi } from "vitest";
import { flashRemoteChangesAtom, remoteFlashAtom } from "./remoteFlash";

beforeEach(() => {
  vi.useFakeTimers({ now: 1_000_000 });
  return () => vi.useRealTimers();
});

it("keeps a record marked until 30 seconds after its last change", () => {
  const store = createStore();
  const mark = (items: string[], lists: string[] = []) =>
    store.set(flashRemoteChangesAtom, { items, lists, by: "petr" });

  mark(["milk", ""], ["weekend"]);
  vi.advanceTimersByTime(20_000);
  mark(["milk"]);
  expect(store.get(remoteFlashAtom)).toEqual({
    items: { milk: 1_020_000 },
    lists: { weekend: { at: 1_000_000, by: "petr" } },
  });

  vi.advanceTimersByTime(10_200);
  expect(store.get(remoteFlashAtom)).toEqual({ items: { milk: 1_020_000 }, lists: {} });
  vi.advanceTimersByTime(20_000);
  expect(store.get(remoteFlashAtom)).toEqual({ items: {}, lists: {} });
});

it("leaves what did not change as it is", () => {
  const store = createStore();
  const before = store.get(remoteFlashAtom);
  store.set(flashRemoteChangesAtom, { items: [""], lists: [], by: null });
  expect(store.get(remoteFlashAtom)).toBe(before);

  store.set(flashRemoteChangesAtom, { items: [], lists: ["weekend"], by: null });
  expect(store.get(remoteFlashAtom).items).toBe(before.items);
  vi.advanceTimersByTime(29_000);
  store.set(flashRemoteChangesAtom, { items: [], lists: ["weekend"], by: null });
  const marked = store.get(remoteFlashAtom);
  vi.advanceTimersByTime(1_500);
  expect(store.get(remoteFlashAtom)).toBe(marked);
});
