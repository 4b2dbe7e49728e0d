import { afterEach, expect, it } from "vitest";
import { appStore } from "../../state/appState";
import { prefsAtom, prefsDefaults } from "../../state/prefs";
import { buildPath, pathByName } from "./buildPath";

afterEach(() => appStore.set(prefsAtom, prefsDefaults));

it.each([
  [buildPath("home"), "/"],
  [buildPath("detail", "abc"), "/list/abc"],
  [buildPath("detail", { id: "abc", from: "trash" }), "/list/abc?from=trash"],
  [buildPath("detail", "basket"), "/basket"],
  [buildPath("listMenu", { listId: "abc" }), "/list/abc/menu"],
  [buildPath("listMenu", { id: "abc" }), "/list/abc/menu"],
  [
    buildPath("addItem", { listId: "abc", name: "Mléko polotučné", addr: "", lat: 0 }),
    "/list/abc/add?name=Ml%C3%A9ko%20polotu%C4%8Dn%C3%A9&lat=0",
  ],
  [buildPath("mapPlaces", { lat: 50.1, name: "Trh" }), "/map"],
  [
    buildPath("mapPlaces", { lat: 50, lng: 0, name: "Náš trh" }),
    "/map?lat=50&lng=0&name=N%C3%A1%C5%A1+trh",
  ],
  [buildPath("mapPlaces", { listId: "abc", pickStores: true }), "/map?listId=abc&pickStores=1"],
  [buildPath("recipeRow", { id: "r1", kind: "ingredient" }), "/recipes/r1/row/ingredient/new"],
  [buildPath("cartCategoryPick", { parentId: "p" }), "/categories/pick"],
  [buildPath("categoryEdit", { key: "Maso/ryby" }), "/categories/Maso%2Fryby/edit"],
  [pathByName("recipeDetail", { id: "r1" }), "/recipes/r1"],
  [pathByName("nowhere"), "/"],
  [pathByName("toString"), "/"],
])("builds %s", (path, expected) => expect(path).toBe(expected));

it("builds an item's path from the current preference", () => {
  const item = { listId: "abc", itemId: "x" };
  expect(buildPath("itemDetail", item)).toBe("/list/abc/item/x/edit");
  appStore.set(prefsAtom, { itemDetailView: "page" });
  expect(buildPath("itemDetail", item)).toBe("/list/abc/item/x/detail");
});

it("type-checks route parameters", () => {
  // @ts-expect-error a list needs its id
  expect(() => buildPath("cartCalendar")).not.toThrow();
  // @ts-expect-error an item is more than its list
  buildPath("subitems", { listId: "abc" });
  // @ts-expect-error home takes nothing
  buildPath("home", { id: "abc" });
});
