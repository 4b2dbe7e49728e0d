import { expect, it } from "vitest";
import { assignedCategories } from "./assignedCategories";

it("assigns items by the category keys and names in the server's reply", () => {
  const categories = [
    { key: "pecivo", name: "Pečivo" },
    { key: "c1", name: "Na cesty" },
  ];
  const items = ["rohlík", "mapa", "sýr", "tvaroh", "kolo", "šroub"].map((id) => ({
    id,
    name: id,
    category: id === "rohlík" ? "pecivo" : undefined,
  }));
  const { assignments, missing } = assignedCategories(
    items,
    [
      { id: "rohlík", category: "PEČIVO" },
      { id: "mapa", category: " na cesty" },
      { id: "sýr", category: "mléčné" },
      { id: "tvaroh", category: "Mléčné" },
      { id: "kolo", category: "Úkoly" },
      { id: "šroub", category: "" },
      { id: "gone", category: "Zahrada" },
    ],
    categories,
  );
  const dairy = missing[0]?.key;
  expect(missing).toMatchObject([
    { name: "Mléčné", iconName: "glass-of-milk" },
    { key: "ukoly", name: "Úkoly" },
    { key: "neprirazeno" },
  ]);
  expect(assignments.map(({ itemId, category }) => [itemId, category])).toEqual([
    ["mapa", "c1"],
    ["sýr", dairy],
    ["tvaroh", dairy],
    ["kolo", "ukoly"],
    ["šroub", "neprirazeno"],
  ]);
});
