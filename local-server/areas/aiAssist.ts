import { z } from "zod";
import { foldSearchText } from "../../src/utils/foldSearchText.ts";
import { text } from "../fields.ts";
import { type Area, operation } from "../operation.ts";
import { isSameCategory, shelfOf } from "../reader/shelves.ts";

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
