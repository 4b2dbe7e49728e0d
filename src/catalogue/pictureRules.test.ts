/*
 * Checks the icons guessed for items and for categories side by side. An item that fits nothing
 * gives null, a category "package".
 */
import { expect, it } from "vitest";
import { iconForCategoryName } from "./iconForCategoryName";
import { productIconKey } from "./productIconKey";

// Several names hold the start of another word: "Houbička" must be a sponge and no mushroom,
// "Medvídci" candy and no honey, and "Nemléčný" must not count as milk.
it.each([
  ["Jablka", "red-apple"],
  ["Kuřecí prsa", "poultry-leg"],
  ["Houbička na nádobí", "sponge"],
  ["Medvídci", "candy"],
  ["ŠPEKÁČKY", "hot-dog"],
  ["Vodka", "tumbler-glass"],
  ["Mražená zelenina", "broccoli"],
  ["Zelený čaj", "teapot"],
  ["Želé", "candy"],
  ["2x polotučné/mléko", "glass-of-milk"],
  ["Nemléčný", null],
  ["123", null],
  ["–!", null],
  ["", null],
  [undefined, null],
])("gives the item %j the icon %s", (name, picture) => expect(productIconKey(name)).toBe(picture));

// "Sladké pečivo" fits two rows of the table and must take the earlier.
it.each([
  ["Pečivo a chléb", "bread"],
  ["Sladké pečivo", "bread"],
  ["ZELENINA", "broccoli"],
  ["Mražené", "package"],
  [null, "package"],
])("gives the new category %j the icon %s", (name, picture) =>
  expect(iconForCategoryName(name)).toBe(picture),
);
