/*
 * Searches the two real icon catalogues rather than samples, so a change to their text can change
 * the counts and results expected here.
 */
import { expect, it } from "vitest";
import { listIconCatalogue, recipeIconCatalogue } from "./iconCatalogue";
import { filterIconSections, type IconSection } from "./iconSearch";

/**
 * Flattens sections to emoji in catalogue order, which the expected strings below follow.
 */
const emojiOf = (sections: IconSection[]) =>
  sections.flatMap(({ icons }) => icons.map(({ emoji }) => emoji));
const catalogues = { list: listIconCatalogue, recipe: recipeIconCatalogue };

it("offers all icons, each with words that find it", () => {
  expect(emojiOf(listIconCatalogue)).toHaveLength(223);
  expect(emojiOf(recipeIconCatalogue)).toHaveLength(126);
  const icons = Object.values(catalogues).flatMap((sections) =>
    sections.flatMap(({ icons }) => icons),
  );
  // Collects the bad icons, so that a failure prints them. An ASCII letter or digit in an emoji
  // means that a word was read in its place.
  expect(icons.filter(({ emoji, stems }) => !stems.length || /\w/.test(emoji))).toEqual([]);
});

// A query word matches a stem when either begins with the other, whatever the case or accents.
// Every word must match the same icon, so "pes tlapk" finds nothing unless one icon fits both.
it.each([
  ["list", "chleba", "🍞"],
  ["list", "kuře", "🍗"],
  ["list", "KURE", "🍗"],
  ["list", "jabl", "🍎"],
  ["list", "vrtačka", "🧰 🪛"],
  ["list", "pes tlapk", ""],
  ["list", "salát", "🥬 🥗"],
  ["list", "xyz", ""],
  ["recipe", "pizza", "🍕"],
  ["recipe", "dort", "🍰 🎂 🧁"],
  ["recipe", "jabl", "🍎 🥧"],
  ["recipe", "kuchař recept", "\u{1f468}\u200d🍳 \u{1f469}\u200d🍳"],
] as const)("in the %s icons, %s finds %s", (collection, query, found) => {
  expect(emojiOf(filterIconSections(catalogues[collection], query)).join(" ")).toBe(found);
});

it.each(["", "  ", "!!!"])("shows everything for %j", (query) => {
  // toBe wants the same array, not a filtered copy: a query without letters or digits has no words
  // to search by.
  expect(filterIconSections(listIconCatalogue, query)).toBe(listIconCatalogue);
});
