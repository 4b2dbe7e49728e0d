import { expect, it } from "vitest";
import { normalizeIngredientQty, scaleQty } from "./quantities";

it.each([
  ["1,5 kg", 2, "3 kg"],
  ["1,5,5 kg", 2, "3 kg"],
  ["0,5 l", 3, "2 l"],
  ["250 g", 1 / 4, "63 g"],
  ["1 lžíce", 1 / 4, "1 lžíce"],
  ["1,5 kg", 1, "1,5 kg"],
  ["špetka", 2, "špetka"],
  ["", 2, ""],
  ["1/2 l", 2, "1 l"],
  ["1 000 g", 3 / 2, "1500 g"],
  ["2–3 stroužky", 2, "4–6 stroužky"],
  ["2 až 3 ks", 3 / 2, "3 až 5 ks"],
  ["1-2 ks", 1 / 2, "1 ks"],
  ["½ citronu", 4, "2 citronu"],
  ["⅔ hrnku", 12, "8 hrnku"],
  ["½–¾ lžičky", 4, "2–3 lžičky"],
  ["100 g", 11 / 5, "220 g"],
  ["0,25 l", 2 / 4, "0,25 l"],
  ["1,5 kg", 3 / 4, "1,5 kg"],
])("scales %s by %f", (qty, factor, scaled) => expect(scaleQty(qty, factor)).toBe(scaled));

it.each([
  ["0,25 l", "0,25 l"],
  ["2ks", "2 ks"],
  ["1.50 l", "1,5 l"],
  ["1/2 lžičky", "0,5 lžičky"],
  ["2–3 stroužky", "2–3 stroužky"],
  ["kg", "1 kg"],
  ["0", "1"],
  ["", "1"],
])("normalises the typed quantity %s", (typed, stored) =>
  expect(normalizeIngredientQty(typed)).toBe(stored),
);
