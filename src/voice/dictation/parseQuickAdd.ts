/*
 * Gives a typed line the same reading as a dictation and returns its items, with a toast naming
 * the dishes when there are any.
 */
import type { ParsedLine } from "../../lists/quickAddParser";
import { parsedQtyText } from "../../state/listModel/quantity";
import { dishesSummary } from "./dishes";
import { saveDishesAction } from "./dishOffer";
import { parseCartText } from "./parseCartText";

/** Reads a line typed into quick add like a dictation. */
export async function parseQuickAdd(text: string, signal: AbortSignal): Promise<ParsedLine> {
  // An aborted signal makes this reject, so the caller must expect an error as well as a result.
  const { items, recipes } = await parseCartText(text, { signal });
  return {
    items: items.map((item) => ({
      name: item.name,
      qty: parsedQtyText(item),
      price: item.price ?? null,
      category: item.category ?? undefined,
    })),
    toast: recipes.length
      ? { text: `🍳 Suroviny: ${dishesSummary(recipes)}`, action: saveDishesAction(recipes) }
      : undefined,
  };
}
