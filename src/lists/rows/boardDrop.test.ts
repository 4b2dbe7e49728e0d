import { describe, expect, it } from "vitest";
import { dropAmongSiblings, dropInLevel, flatGroupKey } from "./boardDrop";

describe("dropping a row in a grouped list", () => {
  const groups = [
    { key: "pecivo", ids: ["chléb", "rohlík"] },
    { key: "ovoce", ids: ["jablko", "hruška", "švestka"] },
    { key: "maso", ids: [] },
  ];
  const drop = (itemId: string, overId: string, below = false) =>
    dropInLevel({ itemId, overId, below, groups, doneIds: ["vejce"], standsAsDone: () => false });

  it.each([
    ["down in its group", "jablko", "hruška", "ovoce", "chléb rohlík hruška jablko švestka vejce"],
    ["up in its group", "švestka", "jablko", "ovoce", "chléb rohlík švestka jablko hruška vejce"],
    [
      "before another's row",
      "chléb",
      "hruška",
      "ovoce",
      "rohlík jablko chléb hruška švestka vejce",
    ],
    ["on another group", "chléb", "ovoce", "ovoce", "rohlík jablko hruška švestka chléb vejce"],
    ["on an empty group", "chléb", "maso", "maso", "rohlík jablko hruška švestka chléb vejce"],
    ["on a sub-item", "chléb", "semínka", undefined, undefined],
    ["on its own group", "chléb", "pecivo", undefined, undefined],
    ["on itself", "chléb", "chléb", undefined, undefined],
  ])("%s", (_, itemId, overId, category, order) => {
    const result = drop(itemId, overId);
    expect(result?.ids.join(" ")).toBe(order);
    expect(result?.category).toBe(category);
  });

  it("inserts after a row when dropped on its lower half", () => {
    expect(drop("chléb", "hruška", true)?.beforeId).toBe("švestka");
    expect(drop("chléb", "švestka", true)?.beforeId).toBeNull();
  });

  it("goes before the next row if somebody else has just deleted the one below", () => {
    const level = { groups, doneIds: [], standsAsDone: () => false };
    const isThere = (id: string) => id !== "jablko";
    const drop = { itemId: "švestka", overId: "jablko", below: false, isThere, ...level };
    expect(dropInLevel(drop)?.beforeId).toBe("hruška");
  });
});

it.each([
  ["a", "c", null],
  ["c", "a", "a"],
  ["a", "b", "c"],
  ["x", "y", null],
  ["y", "x", "x"],
])(
  "an ungrouped list keeps %s dropped on %s among rows of the same tick state",
  (itemId, overId, beforeId) => {
    const groups = [{ key: flatGroupKey, ids: ["a", "b", "c", "x", "y"] }];
    const standsAsDone = (id: string) => id > "m";
    const drop = dropInLevel({ itemId, overId, below: false, groups, doneIds: [], standsAsDone });
    expect(drop).toMatchObject({ beforeId, category: null });
  },
);

it("a sub-item can only be dropped among its siblings", () => {
  expect(dropAmongSiblings("a", ["a", "b", "c"], "b")).toMatchObject({
    ids: ["b", "a", "c"],
    beforeId: "c",
  });
  expect(dropAmongSiblings("a", ["a", "b", "c"], "x")).toBeNull();
});
