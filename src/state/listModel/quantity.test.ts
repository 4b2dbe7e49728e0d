import { expect, it } from "vitest";
import { amountOf, quantityText, readQuantity } from "./quantity";

it.each([
  ["1,5 kg", 1.5, "kg", "1,5 kg"],
  ["0.5l", 0.5, "l", "0,5 l"],
  [" 2 ks ", 2, "ks", "2 ks"],
  ["3", 3, "", "3"],
  ["", 1, "", "1"],
  ["0 ks", 1, "ks", "1 ks"],
  ["½ citronu", 0.5, "citronu", "0,5 citronu"],
  ["1 ⅔hrnku", 1.667, "hrnku", "1,667 hrnku"],
  ["2½", 2.5, "", "2,5"],
  ["½–¾ lžičky", 0.5, "–¾ lžičky", "0,5–¾ lžičky"],
  ["2 500 g", 2, "500 g", "2 500 g"],
  ["špetka", 1, "špetka", "1 špetka"],
])("reads %j as %d and %j", (text, amount, unit, written) => {
  expect([amountOf(text), readQuantity(text).unit]).toEqual([amount, unit]);
  expect(quantityText(amount, unit)).toBe(written);
});
