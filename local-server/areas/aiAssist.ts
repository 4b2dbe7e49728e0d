import { z } from "zod";
import { foldSearchText } from "../../src/utils/foldSearchText.ts";
import { text } from "../fields.ts";
import { type Area, operation } from "../operation.ts";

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

const shelfOf = (name: string) => shelves.find(([, , words]) => words.test(name.toLowerCase()));

const isSameCategory = (one: string, other: string) =>
  one.toLowerCase() === other.toLowerCase() ||
  (shelfOf(one) !== undefined && shelfOf(one) === shelfOf(other));

const texts = z.array(text).default([]);

export const aiAssist: Area = {
  name: "ai-assist",
  operations: {
    SuggestIcon: operation(
      { model: z.object({ subject: text, candidates: texts }) },
      ({ model }) => {
        const [, icons = []] = shelfOf(model.subject) ?? [];
        return { icon: model.candidates.find((candidate) => icons.includes(candidate)) ?? null };
      },
    ),

    SuggestItemCategory: operation(
      { model: z.object({ itemName: text, knownCategories: texts }) },
      ({ model }) => {
        const [name] = shelfOf(model.itemName) ?? [];
        if (!name) return { category: null };
        const isKey = (key: string) => foldSearchText(name).startsWith(key.toLowerCase());
        return { category: model.knownCategories.find(isKey) ?? name };
      },
    ),

    SuggestListStyle: operation(
      { model: z.object({ items: texts, emojiCandidates: texts, colorCandidates: texts }) },
      ({ model }) => {
        const icons = model.items.flatMap((item) => shelfOf(item)?.[1] ?? []);
        const emoji = model.emojiCandidates.find((candidate) => icons.includes(candidate));
        return { emoji: emoji ?? null, color: model.colorCandidates[0] ?? null };
      },
    ),

    CategorizeItems: operation(
      { model: z.object({ items: z.array(z.object({ id: text.or(z.number()), name: text })) }) },
      ({ model }) => ({
        assignments: model.items.map(({ id, name }) => ({
          id,
          category: shelfOf(name)?.[0] ?? null,
        })),
      }),
    ),

    GenerateCategories: operation({ model: z.object({ items: texts }) }, ({ model }) => {
      const names = model.items.map((item) => shelfOf(item)?.[0]);
      return { categories: [...new Set(names)].filter(Boolean) };
    }),

    DeduplicateCategories: operation(
      { model: z.object({ existing: texts, candidates: texts }) },
      ({ model }) => {
        const isNew = (name: string) =>
          !model.existing.some((other) => isSameCategory(name, other));
        return { categories: model.candidates.filter(isNew) };
      },
    ),
  },
};
