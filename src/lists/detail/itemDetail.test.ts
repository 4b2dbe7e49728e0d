import { afterEach, expect, it, vi } from "vitest";
import { categoryMap } from "../../catalogue/categories";
import { defaultAppState } from "../../state/defaultAppState";
import { prefsDefaults } from "../../state/prefs";
import { topItemsAsShown } from "../rules/itemOrder";
import { listOf } from "../testLists";
import { changeOfDraft } from "./itemDraft";
import { itemFacts, rowDateLabel } from "./itemFacts";

const milk = { id: "m", name: "Mléko", notes: "plnotučné", category: "mlecne" };

const known = categoryMap(defaultAppState.categories, []);

it.each([
  [{}, false, {}],
  [{ name: "  ", notes: "" }, false, { notes: "" }],
  [{ name: " Kefír ", color: null }, false, { name: "Kefír" }],
  [{ name: "Mléko", category: "napoje", color: 3 }, false, { category: "napoje", color: 3 }],
  [{ category: "napoje" }, true, {}],
])("patches only the fields of %o that differ", (edits, hasPlace, change) => {
  expect(changeOfDraft(milk, edits, hasPlace)).toEqual(change);
});

afterEach(() => vi.useRealTimers());

it("formats an item's facts", () => {
  vi.setSystemTime(new Date(2026, 5, 1));
  const texts = (item: object) =>
    Object.values(itemFacts({ ...milk, ...item })).map(({ text }) => text.replace(/\s/g, " "));
  expect(texts({})).toEqual(["Nezadáno", "Bez ceny", "Přidat datum", "Vypnuto", "Přidat místo"]);
  const start = new Date(2026, 5, 19, 14).toISOString();
  const end = new Date(2026, 5, 20, 9, 30).toISOString();
  const party = { occurAt: start, occurUntil: end, countdownEnabled: true, countdownSize: "l" };
  expect(texts({ qty: "2 l", price: 39, lat: 50, ...party })).toEqual([
    "2 l",
    "39 Kč",
    "pá 19. 6. 14:00 – so 20. 6. 09:30",
    "Zapnuto · 2×2",
    "Na mapě",
  ]);
  const sameDay = new Date(2026, 5, 19, 16).toISOString();
  expect(rowDateLabel({ ...milk, occurAt: start, occurUntil: sameDay }).replace(/\s/g, " ")).toBe(
    "pá 19. 6. 14:00–16:00",
  );
  const midnight = new Date(2026, 5, 19).toISOString();
  expect(texts({ occurAt: midnight })[2]).toBe("pátek 19. června");
});

it("orders top-level siblings as the list shows them", () => {
  const list = listOf("l", ["sýr", "rohlík", "mléko*", "jogurt"]);
  const categories: Record<string, string> = { rohlík: "pecivo" };
  const items = list.items.map((item) => ({ ...item, category: categories[item.id] ?? "mlecne" }));
  const shown = (showCategories: boolean) =>
    topItemsAsShown(
      { ...list, items, showCategories },
      { ...prefsDefaults, doneToBottom: true },
      known,
    ).map(({ id }) => id);
  expect(shown(true)).toEqual(["sýr", "jogurt", "mléko", "rohlík"]);
  expect(shown(false)).toEqual(["sýr", "rohlík", "jogurt", "mléko"]);
});

it("keeps a section in place when its first item is ticked", () => {
  const items = [
    { id: "mléko", category: "mlecne", checked: true },
    { id: "rohlík", category: "pecivo" },
    { id: "sýr", category: "mlecne" },
  ].map((item, sortOrder) => ({ ...item, name: item.id, sortOrder }));
  const shown = topItemsAsShown({ id: "l", name: "l", items }, prefsDefaults, known);
  expect(shown.map(({ id }) => id)).toEqual(["sýr", "mléko", "rohlík"]);
});
