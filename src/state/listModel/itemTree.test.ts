import { describe, expect, it } from "vitest";
import type { ListItem } from "../types";
import { childItems, descendantItems, liveItemById, liveItems } from "./itemTree";
import { propagateParentChecks } from "./parentChecks";

const item = (id: string, parentId: string | null = null, rest: Partial<ListItem> = {}) => ({
  id,
  name: id,
  parentId,
  ...rest,
});
const ids = (items: readonly ListItem[]) => items.map(({ id }) => id).join(" ");

describe("the item tree", () => {
  it("orders a level by position, then by server id, then by client id", () => {
    const items = [
      item("d", null, { sortOrder: 2 }),
      item("b"),
      item("c", null, { serverId: 8 }),
      item("a", null, { sortOrder: 0 }),
    ];
    expect(ids(childItems(items))).toBe("a b c d");
  });

  it("hides items under a removed or missing parent", () => {
    const items = [
      item("cake"),
      item("eggs", "cake"),
      item("gone", null, { removedAt: 5 }),
      item("under gone", "gone"),
      item("lost", "nobody"),
    ];
    expect(ids(liveItems(items))).toBe("cake eggs");
    expect(liveItemById(items, "under gone")).toBeNull();
    expect(ids(childItems(items, "gone"))).toBe("");
  });

  it("survives rows that name each other as parents or share an id", () => {
    const items = [item("a", "b"), item("b", "a"), item("c"), item("c", "c")];
    expect(ids(liveItems(items))).toBe("c");
    expect(ids(descendantItems(items, "c"))).toBe("");
  });

  it("gives descendants depth first, each after its parent", () => {
    const items = [item("a"), item("a1", "a"), item("a1x", "a1"), item("a2", "a")];
    expect(ids(descendantItems(items, "a"))).toBe("a1x a1 a2");
  });
});

describe("the ticks of parents", () => {
  const done = { checked: true };
  const family = (eggs: Partial<ListItem>, cake: Partial<ListItem>) => [
    item("party"),
    item("cake", "party", cake),
    item("flour", "cake", done),
    item("eggs", "cake", eggs),
  ];

  it.each([
    ["tick with the last child, up to the top", family(done, {}), { cake: true, party: true }],
    ["untick with an open child", family({}, done), { cake: false }],
    ["stay when they are right", family({}, {}), {}],
  ])("%s", (_case, items, changes) => {
    expect(Object.fromEntries(propagateParentChecks(items, "cake"))).toEqual(changes);
  });

  it("stay as they are without children", () => {
    expect(propagateParentChecks([item("cake", null, done)], "cake").size).toBe(0);
  });
});
