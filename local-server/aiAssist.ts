/*
 * Answers the AI operations by rules: a name is matched against a fixed table of words, and the
 * shelf found gives the category or the icons. Suggestions of icons and colours are picked from
 * the candidates in the request. Nothing is stored, so the same request gets the same answer.
 */
import { foldSearchText } from "../src/utils/foldSearchText.ts";
import type { Operations } from "./api.ts";

/** Sections of a shop, the icons that suit them, and the words by which their goods are known. */
const shelves: [name: string, icons: string[], words: RegExp][] = [
  ["Ovoce", ["red-apple", "🍎"], /ovoc|jabl|banán|hrušk|jahod|citron|pomeranč|meloun|švestk/],
  ["Zelenina", ["broccoli", "🥦"], /zelenin|mrkev|rajč|cibul|brambor|okurk|papri|celer|petržel/],
  ["Mléčné výrobky", ["glass-of-milk", "🥛"], /mlé[kč]|jogurt|sýr|máslo|smetan|tvaroh|vejce/],
  ["Pečivo", ["bread", "🍞"], /pečiv|chl[eé]b|rohlík|housk|baget/],
  ["Maso a ryby", ["cut-of-meat", "🥩"], /mas[oa]\b|kuřecí|krkovic|klobás|šunk|ryb[ay]|losos/],
  ["Káva a čaj", ["roasted-coffee-bean", "☕"], /káv|čaj|kakao/],
  ["Nápoje", ["cup-with-straw", "🥤"], /nápoj|pivo|víno|limonád|džus|vod[ay]\b/],
  ["Drogerie", ["lotion-bottle", "🧴"], /drogeri|mýdl|šampon|papír|prášek|zubní|plen/],
  ["Koření a omáčky", ["salt", "🧂"], /koření|hořčic|kečup|omáčk|sůl|ocet|olej/],
  ["Pečení", ["cookie", "🥐"], /pečení|mouk|cukr|droždí|čokolád/],
  ["Mražené", ["package", "🧊"], /mraž|zmrzlin|nanuk/],
  ["Pro mazlíčky", ["paw-prints", "🐾"], /mazlíč|granul|kočk|psí|pelíšek/],
  ["Grilování", ["poultry-leg", "🥩"], /gril|uhlí|alobal/],
  ["Zahrada", ["potted-plant", "🌸"], /zahrad|zemin|hnojiv|semínk/],
];

/**
 * The first matching row wins, so the order of the table matters: "Jablečný džus" contains both
 * "jabl" and "džus" and lands in "Ovoce".
 */
const shelfOf = (name: string) => shelves.find(([, , words]) => words.test(name.toLowerCase()));

/**
 * Without the check for undefined, two different names that match no shelf would count as the same
 * category.
 */
const isSameCategory = (one: string, other: string) =>
  one.toLowerCase() === other.toLowerCase() ||
  (shelfOf(one) !== undefined && shelfOf(one) === shelfOf(other));

/**
 * Anything but an array counts as empty, so a missing field leads to a null or empty answer
 * instead of an exception.
 */
const texts = (value: unknown): string[] => (Array.isArray(value) ? value.map(String) : []);

export const aiAssist: Operations = {
  SuggestIcon({ subject, candidates }) {
    const [, icons = []] = shelfOf(String(subject)) ?? [];
    return { icon: texts(candidates).find((candidate) => icons.includes(candidate)) ?? null };
  },

  SuggestItemCategory({ itemName, knownCategories }) {
    const [name] = shelfOf(String(itemName)) ?? [];
    if (!name) return { category: null };
    // A known category may be just the beginning of the shelf's folded name. If none fits, the
    // shelf's own name is the answer.
    const isKey = (key: string) => foldSearchText(name).startsWith(key.toLowerCase());
    return { category: texts(knownCategories).find(isKey) ?? name };
  },

  SuggestListStyle({ items, emojiCandidates, colorCandidates }) {
    const icons = texts(items).flatMap((item) => shelfOf(item)?.[1] ?? []);
    // The order of the candidates decides, not that of the items: for "mrkev" and "pivo" with 🥤
    // offered before 🥦, the answer is 🥤.
    const emoji = texts(emojiCandidates).find((candidate) => icons.includes(candidate));
    return { emoji: emoji ?? null, color: texts(colorCandidates)[0] ?? null };
  },

  CategorizeItems({ items }) {
    const rows = Array.isArray(items) ? items : [];
    return {
      assignments: rows.map(({ id, name }) => ({
        id,
        category: shelfOf(String(name))?.[0] ?? null,
      })),
    };
  },

  GenerateCategories({ items }) {
    // Names without a shelf give undefined, which the filter drops; the set keeps first
    // appearances. So "mléko", "pivo", "sýr" give "Mléčné výrobky", "Nápoje".
    const names = texts(items).map((item) => shelfOf(item)?.[0]);
    return { categories: [...new Set(names)].filter(Boolean) };
  },

  DeduplicateCategories({ existing, candidates }) {
    const known = texts(existing);
    // With "Nápoje" already there, "Pivo" is left out, because both match the same shelf.
    const isNew = (name: string) => !known.some((other) => isSameCategory(name, other));
    return { categories: texts(candidates).filter(isNew) };
  },
};
