import { expect, it } from "vitest";
import { isUnchangedDemoList } from "./demoLists";
import type { ShoppingList } from "./types";

const items = ["Avokádo", "Croissanty", "Sýr Gouda"].map((name) => ({ id: name, name }));
const demo: ShoppingList = { id: "l2", name: "Lidl víkend", items };

it.each<[string, Partial<ShoppingList>, boolean]>([
  ["as it was created, in any order", {}, true],
  [
    "with an item that was removed again",
    { items: [...items, { id: "4", name: "Sůl", removedAt: 1 }] },
    true,
  ],
  ["with a fourth item", { items: [...items, { id: "4", name: "Sůl" }] }, false],
  ["with one item fewer", { items: items.slice(1) }, false],
  ["under another name", { name: "Víkend" }, false],
  ["known to the server", { serverId: 12 }, false],
  ["with an id of the user's own lists", { id: "lmx1" }, false],
])("%s", (_, change, unchanged) => {
  expect(isUnchangedDemoList({ ...demo, ...change })).toBe(unchanged);
});
