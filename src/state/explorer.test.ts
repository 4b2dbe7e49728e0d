import { createStore } from "jotai";
import { expect, it } from "vitest";
import { appStateAtom } from "./appState";
import { defaultAppState } from "./defaultAppState";
import { explorerAtom, explorerListIdAtom } from "./explorer";

it.each([
  [
    "its list",
    [
      { id: "other", source: "explorer" },
      { id: "walk", source: "explorer" },
    ],
    "walk",
  ],
  ["the list that replaced it", [{ id: "shop" }, { id: "new", source: "explorer" }], "new"],
  ["no list", [{ id: "shop" }], null],
])("finds %s", (_name, lists, expected) => {
  const store = createStore();
  store.set(appStateAtom, {
    ...defaultAppState,
    lists: lists.map((list) => ({ ...list, name: "", items: [] })),
  });
  expect(store.get(explorerListIdAtom)).toBeNull();
  store.set(explorerAtom, {
    listId: "walk",
    busy: false,
    paused: false,
    startedAt: 0,
    accumulatedMs: 0,
    collapsed: false,
  });
  expect(store.get(explorerListIdAtom)).toBe(expected);
});
