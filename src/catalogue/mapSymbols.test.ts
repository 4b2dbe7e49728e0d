/*
 * Guards the symbols parsed from the text catalogue: four sample rows with every field, the size
 * of each group and that no emoji stands twice.
 */
import { expect, it } from "vitest";
import { builtInMapSymbols, mapSymbolGroups } from "./mapSymbols";

// Only star has a colour in its own row. The others get a shade of their group's by position: pin,
// sixth in its group, turns #F5A524 into #A7F86D.
it.each([
  ["star", "oznaceni", "⭐", "Oblíbené", "#F5A524"],
  ["pin", "oznaceni", "📍", "Označené místo", "#A7F86D"],
  ["mall", "nakupy", "🏬", "Nákupní centrum", "#31E3EC"],
  ["restaurant", "jidlo", "🍽️", "Restaurace", "#D3654B"],
])("has the symbol %s", (code, group, emoji, label, color) => {
  const symbol = builtInMapSymbols.find((symbol) => symbol.code === code);
  expect(symbol).toEqual({ code, group, emoji, label, color });
});

it("has 161 symbols in eight groups, each its own", () => {
  expect(mapSymbolGroups.map(({ symbols }) => symbols.length)).toEqual([
    18, 30, 20, 20, 9, 19, 34, 11,
  ]);
  // The group sizes above add up to 161, so as many distinct emoji means no repeats.
  expect(new Set(builtInMapSymbols.map(({ emoji }) => emoji)).size).toBe(161);
});
