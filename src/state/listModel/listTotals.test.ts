import { describe, expect, it } from "vitest";
import { prefsDefaults } from "../prefs";
import type { ListItem } from "../types";
import { isListComplete, listTotals } from "./listTotals";

const items: ListItem[] = [
  { id: "cake", name: "Dort", price: 500 },
  { id: "flour", name: "Mouka", parentId: "cake", price: 20, checked: true },
  { id: "eggs", name: "Vejce", parentId: "cake", price: 60 },
  { id: "milk", name: "Mléko", checked: true },
  { id: "gone", name: "Rum", price: 300, removedAt: 1 },
];

describe("the totals of a list", () => {
  it.each([
    ["every depth", {}, { count: 4, done: 2, price: 580, pct: 50 }],
    [
      "the top level alone",
      { subItemsInTotals: false },
      { count: 2, done: 1, price: 500, pct: 50 },
    ],
    ["no sub-items", { subItems: false }, { count: 2, done: 1, price: 500, pct: 50 }],
    ["parents at the price of their parts", { subItemsPriceInParent: true }, { price: 80 }],
  ])("count %s", (_case, prefs, totals) => {
    expect(listTotals(items, { ...prefsDefaults, ...prefs })).toMatchObject(totals);
  });

  it("tell a missing price from a price of 0", () => {
    const [free] = [{ id: "a", name: "Vzorek", price: 0 }];
    expect(listTotals([free], prefsDefaults).price).toBe(0);
    expect(listTotals([{ ...free, price: null }], prefsDefaults).price).toBeNull();
  });

  it("reach 100 % only when nothing is open", () => {
    const many = Array.from({ length: 400 }, (_, n) => ({ id: `i${n}`, name: "", checked: n > 0 }));
    expect(listTotals(many, prefsDefaults).pct).toBe(99);
    expect(isListComplete({ items: many.slice(1) }, prefsDefaults)).toBe(true);
    expect(isListComplete({ items: [] }, prefsDefaults)).toBe(false);
  });
});
