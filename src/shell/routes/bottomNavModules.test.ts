import { expect, it } from "vitest";
import { chosenBottomNavModules, isBottomNavPath, tabOrderPaths } from "./bottomNavModules";

it.each([
  [
    ["community", "stats", "stats", "foo", "help", "trash", "budget"],
    ["stats", "help", "trash"],
  ],
  [[], []],
])("chooses from %j the modules %j", (bottomNavModules, chosen) => {
  expect(chosenBottomNavModules({ bottomNavModules })).toEqual(chosen);
});

it.each([
  [
    ["basket", "mapPlaces", "calendar"],
    ["/", "/basket", "/community", "/map", "/calendar"],
  ],
  [["stats"], ["/", "/community", "/stats"]],
  [[], ["/", "/community"]],
])("orders the tabs of %j", (bottomNavModules, paths) => {
  expect(tabOrderPaths({ bottomNavModules })).toEqual(paths);
});

it.each([
  ["/", true],
  ["/community", true],
  ["/stores/new?x=1", true],
  ["/recipes?q=1#top", true],
  ["/recipes/abc", false],
  ["/storesabc", false],
  ["/map", false],
])("tells whether %s belongs to the bottom navigation", (path, belongs) => {
  expect(isBottomNavPath(path, { bottomNavModules: ["stores", "recipes"] })).toBe(belongs);
});
