import { expect, it } from "vitest";
import { sortLists } from "./listOrder";
import type { ShoppingList } from "./types";

it("sorts by manual order, favourites, creation time, then server id", () => {
  const list = (id: string, rest: Partial<ShoppingList>) => ({ id, name: id, items: [], ...rest });
  const sorted = sortLists([
    list("last", { order: 1, fav: true }),
    list("undated", { serverId: 3 }),
    list("undated, newer", { serverId: 12 }),
    list("old", { createdAt: "2026-01-01T08:00:00Z" }),
    list("new", { createdAt: "2026-12-01T08:00:00Z" }),
    list("favourite", { fav: true, order: 0 }),
    list("first", { order: -1 }),
  ]);
  expect(sorted.map(({ id }) => id)).toEqual([
    "first",
    "favourite",
    "new",
    "old",
    "undated, newer",
    "undated",
    "last",
  ]);
});
