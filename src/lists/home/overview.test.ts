import { expect, it } from "vitest";
import { prefsDefaults } from "../../state/prefs";
import type { ShoppingList } from "../../state/types";
import { listsOverview } from "./overview";

const list = (id: string, ...ticks: boolean[]): ShoppingList => ({
  id,
  name: id,
  items: ticks.map((checked, position) => ({ id: `${id}${position}`, name: "x", checked })),
});

const lists = [list("a", true, false), list("done", true), list("b", false), list("c"), list("d")];

it.each([
  ["the active list first", {}, "a", ["b", "c"]],
  ["no large card", { heroActiveList: false }, undefined, ["a", "b"]],
  ["finished lists in place", { doneCarts: "keep" }, "a", ["done", "b"]],
] as const)("shows %s", (_case, prefs, hero, others) => {
  const overview = listsOverview(lists, lists[0] ?? null, { ...prefsDefaults, ...prefs }, 2);
  expect(overview.hero?.id).toBe(hero);
  expect(overview.others.map(({ id }) => id)).toEqual(others);
  expect(overview.facts).toEqual(["4 aktivních košíků", "2 položek k nákupu"]);
});
