import { expect, it } from "vitest";
import { categoryMap } from "../../catalogue/categories";
import { builtInCategories } from "../../state/defaultAppState";
import { prefsDefaults } from "../../state/prefs";
import type { ShoppingList } from "../../state/types";
import { type Drop, dropList, nextHero } from "./dropList";
import { allCategories, type HomeGroups, homeGroups, usedCategories } from "./homeGroups";

const categories = categoryMap(builtInCategories, []);
const folders = [{ id: "f", name: "Chalupa" }];

function list(id: string, fields: Partial<ShoppingList> & { done?: boolean } = {}): ShoppingList {
  const { done = false, ...rest } = fields;
  return { id, name: id, items: [{ id: `${id}-1`, name: "x", checked: done }], ...rest };
}

const lists = [
  list("hero"),
  list("a"),
  list("b"),
  list("lost", { folderId: "gone" }),
  list("filed", { folderId: "f" }),
  list("finished", { folderId: "f", done: true }),
  list("d1", { done: true }),
  list("d2", { done: true }),
];

function groupsWith(doneCarts: "keep" | "bottom", activeList = lists[0] ?? null): HomeGroups {
  const prefs = { ...prefsDefaults, doneCarts };
  return homeGroups({ lists, folders, activeList, prefs, categories, category: allCategories });
}

function ids(groups: HomeGroups) {
  return {
    hero: groups.hero?.id,
    root: groups.root.map(({ id }) => id),
    folder: groups.folders[0]?.lists.map(({ id }) => id),
    done: groups.done.map(({ id }) => id),
  };
}

it("puts each list on one shelf, and keeps finished lists in their folder", () => {
  expect(ids(groupsWith("bottom"))).toEqual({
    hero: "hero",
    root: ["a", "b", "lost"],
    folder: ["filed", "finished"],
    done: ["d1", "d2"],
  });
  expect(ids(groupsWith("keep")).root).toEqual(["a", "b", "lost", "d1", "d2"]);
});

it("offers no category that is unknown, or whose last item is being removed", () => {
  const items = [
    { id: "m", name: "Mléko", category: "mlecne", removedAt: 1 },
    { id: "k", name: "Kolo", category: "cmy1" },
  ];
  expect([...usedCategories([list("c", { items })], categories)]).toEqual(["ostatni"]);
});

it.each<[string, Omit<Drop, "list">, Partial<ShoppingList>, string[] | null]>([
  ["down within its shelf", { from: "root", to: "root", over: "lost" }, {}, ["b", "lost", "a"]],
  ["onto free space", { from: "root", to: "root", over: null }, {}, ["b", "lost", "a"]],
  [
    "before a card",
    { from: "root", to: "folder:f", over: "finished" },
    {},
    ["filed", "a", "finished"],
  ],
  [
    "onto a folder's head",
    { from: "done", to: "folder:f", over: null },
    {},
    ["filed", "finished", "a"],
  ],
  ["among the finished", { from: "root", to: "done", over: "d1" }, {}, null],
  ["back among the open", { from: "done", to: "root", over: null }, {}, null],
  [
    "somebody else's into a folder",
    { from: "root", to: "folder:f", over: null },
    { sharedBy: "Petr" },
    null,
  ],
  [
    "a locked one into a folder",
    { from: "root", to: "folder:f", over: null },
    { locked: true },
    null,
  ],
  [
    "a locked one in its place",
    { from: "root", to: "root", over: "b" },
    { locked: true },
    ["b", "a", "lost"],
  ],
])("drops a list %s", (_case, drop, fields, order) => {
  const dropped = dropList(groupsWith("bottom"), { ...drop, list: list("a", fields) });
  expect(dropped?.order ?? null).toEqual(order);
});

it("activates the first open list when the hero is dragged away", () => {
  const groups = groupsWith("bottom");
  const hero = lists[0] as ShoppingList;
  const filed = dropList(groups, { list: hero, from: null, to: "folder:f", over: null });
  expect(filed && nextHero(lists, groups, hero, filed, "folder:f")).toBe("a");
  const alone = dropList(groups, { list: hero, from: null, to: "root", over: "a" });
  expect(
    alone && nextHero([hero], groups, hero, { ...alone, order: ["hero"] }, "root"),
  ).toBeUndefined();
});
