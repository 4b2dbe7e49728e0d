/*
 * Works out what dictated dishes need, without touching any state. Names are compared in
 * normalized form, so the items heard can be gathered under the dish they were said for. The
 * resulting group keeps the servings that its amounts were meant for, and scaling always starts
 * from those. The remaining helpers put the chosen servings back on the dishes and word them for
 * the user.
 */
import type { ParsedCartItem, ParsedDish } from "../../state/dictationPreview";
import { isRangeEnd, readQuantity } from "../../state/listModel/quantity";
import { counted } from "../../utils/counted";

export const maxDishServings = 20;

/** Trimmed and in lower case; accents are kept. */
export const normalizeDictationName = (name: string | null | undefined) =>
  (name ?? "").trim().toLowerCase();

/** The quantity if it is a single number, which the server may also send as text. */
export function parsedAmount({ quantity, unit }: ParsedCartItem): number | null {
  const { amount, unit: rest } = readQuantity(String(quantity ?? ""));
  // Leftover text, or a unit that is the end of a range, means there is no single number to add or
  // scale, so the caller gets null.
  return rest || isRangeEnd(unit) ? null : amount;
}

export interface DishGroup {
  dish: string;
  baseServings: number;
  items: ParsedCartItem[];
}

export function groupItemsByDish(
  items: readonly ParsedCartItem[],
  recipes: readonly ParsedDish[],
): { dishes: DishGroup[]; others: ParsedCartItem[] } {
  const dishes: DishGroup[] = [];
  let others = [...items];
  for (const { dish, servings } of recipes) {
    const name = normalizeDictationName(dish);
    // A dish without a name matches nothing, otherwise it would claim the items that belong to no
    // dish.
    const own = others.filter((item) => name && normalizeDictationName(item.dish) === name);
    if (own.length) dishes.push({ dish, baseServings: servings, items: own });
    // Claimed items leave the pool, so a second dish of the same name gets none and no item is
    // listed twice.
    others = others.filter((item) => !own.includes(item));
  }
  return { dishes, others };
}

export function scaleDishItems(
  { items, baseServings }: DishGroup,
  servings: number,
): ParsedCartItem[] {
  // Unchanged servings skip the rounding below, so the dictated amounts stay exact.
  if (servings === baseServings) return items;
  return items.map((item) => {
    const amount = parsedAmount(item);
    // A missing amount, a range or a zero stays as it was said.
    if (!amount) return item;
    // Half a kilo for two must not become a whole one for one.
    const steps = /^(kg|l)$/i.test(item.unit ?? "") ? 100 : 1;
    // Kilos and litres round to hundredths, the rest to whole numbers: 0.5 kg for two becomes 25
    // steps, so 0.25 kg for one. One piece for four rounds to 0 for one, and the minimum of one
    // step lifts it back to 1.
    const scaled = Math.round((amount * servings * steps) / baseServings);
    return { ...item, quantity: Math.max(1, scaled) / steps };
  });
}

export type DishServings = Pick<ParsedDish, "dish" | "servings">;

/** The dishes with the servings that the user chose. */
export const withServings = (dishes: readonly ParsedDish[], chosen: readonly DishServings[]) =>
  dishes.map((dish) => ({
    ...dish,
    servings: chosen.find((other) => other.dish === dish.dish)?.servings ?? dish.servings,
  }));

export const countedServings = (count: number) => counted(count, "porci", "porce", "porcí");

export function dishesSummary(dishes: readonly Omit<ParsedDish, "ingredients">[]): string {
  return dishes
    .filter(({ dish }) => dish)
    .map(({ dish, servings, fromSaved }) => {
      return `${dish} · na ${countedServings(servings)}${fromSaved ? " · z receptu" : ""}`;
    })
    .join(" · ");
}
