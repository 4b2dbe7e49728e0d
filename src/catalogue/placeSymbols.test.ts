/*
 * Runs described places through the symbol rules, among them names that fit several rules or hold
 * a misleading word, then checks the emoji and pin colours that follow from a code.
 */
import { expect, it } from "vitest";
import { mapSymbolColor } from "./mapSymbols";
import { placeSymbolEmoji, resolvePlaceSymbol } from "./placeSymbols";

// "Cykloservis" fits bikeshop and the later repair, so the order of rules decides. "Pekárna Barča"
// and "Hračky Tobi" hold "bar" and "obi" only inside longer words. "constructor" is a property
// that plain objects inherit, and must not pass for a category.
it.each([
  [{ categoryId: "kavarna", name: "U Pizzy" }, "cafe"],
  [{ name: "Lázně Bohdaneč" }, "swim"],
  [{ name: "Wellness hotel" }, "spa"],
  [{ name: "Parkoviště u lesa" }, "parking"],
  [{ name: "Park Lesní" }, "forest"],
  [{ name: "Cykloservis" }, "bikeshop"],
  [{ name: "Servis praček" }, "repair"],
  [{ name: "Hrad Bouzov" }, "castle"],
  [{ name: "Lékárna Vinohradská" }, "pharmacy"],
  [{ name: "Pekárna Hradec Králové" }, "bakery"],
  [{ name: "Pekárna Barča" }, "bakery"],
  [{ name: "Zahradnictví Novák" }, "garden"],
  [{ label: "Potraviny", name: "Potraviny Mariánské Lázně" }, "cart"],
  [{ name: "Penny Market" }, "cart"],
  [{ name: "Rossmann" }, "drugstore"],
  [{ name: "OBI" }, "hardware"],
  [{ name: "Hračky Tobi" }, "toys"],
  [{ type: "regional.municipality_part" }, "village"],
  [{ type: "regional.municipality", name: "Most", label: "Město" }, "city"],
  [{ type: "regional.address", name: "Kostelní 5", label: "Adresa" }, null],
  [{ type: "regional.street", categoryId: "constructor" }, null],
])("finds the symbol of %j", (place, code) => expect(resolvePlaceSymbol(place)).toBe(code));

// 🦄 is not in the catalogue, so the pin takes its place. "s-custom" is no built-in code, and the
// name decides instead.
it.each([
  [{ symbol: "emoji:🍕" }, "🍕"],
  [{ symbol: "emoji:🦄" }, "📍"],
  [{ symbol: " cafe " }, "☕"],
  [{ symbol: "s-custom", name: "Pekárna" }, "🥐"],
])("finds the emoji of %j", (place, emoji) => expect(placeSymbolEmoji(place)).toBe(emoji));

it("colors a pin by its group, a custom one by itself, an unknown one gray", () => {
  const custom = [{ code: "s1", label: "Houby", color: "#123456" }];
  // "s1" has a colour only while the list that defines it is passed.
  const colors = [mapSymbolColor("pin"), mapSymbolColor("s1", custom), mapSymbolColor("s1")];
  expect(colors).toEqual(["#F5A524", "#123456", "#8C95A0"]);
});
