import { expect, it } from "vitest";
import { listOf } from "../lists/testLists";
import type { Recipe } from "../state/types";
import { searchRecords } from "./searchRecords";

const lists = [
  listOf("Na víkend", ["Mléko", "MLÉKO", "Kozí mléko"], { shop: "Mlékárna" }),
  listOf("Drogerie", ["mleko", "pytle", "pytlík", "pytel 1", "pytel 2", "pytel 3"]),
  listOf("Mlsání", ["pytel 4", "pytel 5", "pytel 6", "pytel 7"]),
];
const recipes: Recipe[] = [{ id: "r", name: "Mléčná rýže", ingredients: [], steps: [] }];

it.each([
  ["mleko", ["Mléko 2×", "Kozí mléko 1×"], [], []],
  [" Mlé", ["Mléko 2×", "Kozí mléko 1×"], ["Na víkend"], ["Mléčná rýže"]],
  ["PYT", ["pytle", "pytlík", ...[1, 2, 3, 4, 5, 6].map((n) => `pytel ${n}`)].map(once), [], []],
  ["šunka", [], [], []],
])("finds matches for %j", (query, items, listNames, recipeNames) => {
  const found = searchRecords({ lists, recipes }, query);
  expect(found?.items.map(({ item, listCount }) => `${item.name} ${listCount}×`)).toEqual(items);
  expect(found?.lists.map(({ name }) => name)).toEqual(listNames);
  expect(found?.recipes.map(({ name }) => name)).toEqual(recipeNames);
});

it("returns null for a blank query", () => {
  expect(searchRecords({ lists, recipes }, "  ")).toBeNull();
});

function once(name: string): string {
  return `${name} 1×`;
}
