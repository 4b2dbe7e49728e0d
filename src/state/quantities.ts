/** The units offered for quantities, in this order. */
export const units = [
  "ks",
  "kg",
  "g",
  "l",
  "ml",
  "bal",
  "balení",
  "porce",
  "plátek",
  "svazek",
  "kelímek",
  "láhev",
  "krabice",
  "sáček",
  "konzerva",
  "tácek",
  "pár",
] as const;

/** A quantity as rows show it; a single piece is omitted. */
export function displayQty(qty: string | null | undefined): string {
  const text = (qty ?? "").trim();
  return /^1\s*(ks)?$/i.test(text) ? "" : text;
}
