import { amountOf, isRangeEnd, quantityText, readQuantity } from "../../state/listModel/quantity";

/** A quantity for another number of servings, rounded up to whole units. */
export function scaleQty(qty: string | null | undefined, factor: number): string {
  if (!qty || factor === 1) return qty ?? "";
  const text = qty.trim();
  const { amount, unit } = readQuantity(text);
  if (amount === null) return text;
  // Two thirds are stored as 0,667, and in floating point 100 * (11 / 5) is more than 220.
  const scaled = Math.max(1, Math.ceil(amount * factor - 0.005));
  // Fewer servings must never need more.
  if (factor < 1 && scaled > amount) return text;
  if (!isRangeEnd(unit)) return quantityText(scaled, unit);
  const rangeEnd = unit.replace(/\p{N}.*/su, (end) => scaleQty(end, factor));
  // Half of "1-2 ks" is "1 ks", not "1-1 ks".
  return quantityText(scaled, rangeEnd).replace(/^(\d+)\D+(?=\1(?![\d,]))/, "");
}

/** A typed quantity in the form that the server would give back. */
export const normalizeIngredientQty = (text: string) =>
  quantityText(amountOf(text), readQuantity(text).unit);
