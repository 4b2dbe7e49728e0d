import { amountOf, readQuantity, withUnit } from "../../state/listModel/quantity";

/** What follows the first number of a range or a fraction: "2-3", "1/2", "1 1/2". */
const restOfNumber = /^([/–-]\s*\d|\d+\/\d)/;

/** The unit without what a mistyped number ("1,5,5 kg") has left before it. */
export const unitOf = (qty: string | undefined) =>
  readQuantity(qty).unit.replace(/^[.,][\d.,]*\s*/, "");

/** A quantity for another number of servings, rounded up to whole units. */
export function scaleQty(qty: string | null | undefined, factor: number): string {
  if (!qty || factor === 1) return qty ?? "";
  const text = qty.trim();
  const { amount } = readQuantity(text);
  const unit = unitOf(text);
  if (amount === null || restOfNumber.test(unit)) return text;
  // In floating point 100 * (11 / 5) is a little more than 220.
  const scaled = Math.max(1, Math.ceil(amount * factor - 1e-9));
  // Fewer servings must never need more.
  return factor < 1 && scaled > amount ? text : ingredientQty(scaled, unit);
}

/** With a decimal point, as the server's quantities are read. */
export const ingredientQty = (amount: number, unit: string) => withUnit(String(amount), unit);

/** A typed quantity in the form that the server would give back. */
export const normalizeIngredientQty = (text: string) => ingredientQty(amountOf(text), unitOf(text));
