/**
 * Parses a quantity string: an amount, a space and a unit.
 * Czech writes decimals with a comma; the server's numbers and older data have a point.
 */
export function readQuantity(text: string | null | undefined): {
  amount: number | null;
  unit: string;
} {
  const whole = (text ?? "").trim();
  const number = /^(\d+([.,]\d+)?|[.,]\d+)/.exec(whole)?.[0];
  if (!number) return { amount: null, unit: whole };
  return {
    amount: Number(number.replace(",", ".")),
    unit: whole.slice(number.length).trim(),
  };
}

/** The amount as editors and the server count it: 1 when there is none. */
export function amountOf(text: string | null | undefined): number {
  return readQuantity(text).amount || 1;
}

export function quantityText(amount: number, unit?: string | null): string {
  return withUnit(String(amount).replace(".", ","), unit ?? "");
}

/** The rest of a fraction or range ("1/2", "2-3") is stored in the unit, and joins without a space. */
export function withUnit(amount: string, unit: string): string {
  return /^[/–-]\d/.test(unit) ? amount + unit : `${amount} ${unit}`.trim();
}

/** Steppers stop at one; and a step down from 2,3 must not end at 1,2999999999999998. */
export function stepAmount(amount: number, by: number): number {
  return Math.max(1, Number((amount + by).toFixed(3)));
}
