/** The decimals of the fraction characters that phone keyboards and printed recipes use. */
const decimals: Record<string, string> = {
  "½": "5",
  "¼": "25",
  "¾": "75",
  "⅓": "333",
  "⅔": "667",
  "⅛": "125",
};

/**
 * Parses a quantity string: an amount, a space and a unit.
 * Czech writes decimals with a comma; the server's numbers and older data have a point.
 */
export function readQuantity(text: string | null | undefined): {
  amount: number | null;
  unit: string;
} {
  const whole = (text ?? "").trim();
  const number = /^(\d*\s*[½¼¾⅓⅔⅛]|\d+([.,]\d+)?|[.,]\d+)/.exec(whole)?.[0];
  if (!number) return { amount: null, unit: whole };
  const decimal = number
    .replace(",", ".")
    .replace(/\s*([½¼¾⅓⅔⅛])/, (_, mark) => `.${decimals[mark]}`);
  return { amount: Number(decimal), unit: whole.slice(number.length).trim() };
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
  return /^[/–-]\p{N}/u.test(unit) ? amount + unit : `${amount} ${unit}`.trim();
}

/** Steppers stop at one; and a step down from 2,3 must not end at 1,2999999999999998. */
export function stepAmount(amount: number, by: number): number {
  return Math.max(1, Number((amount + by).toFixed(3)));
}
