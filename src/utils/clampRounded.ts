/** An integer within the bounds. "" counts as 0; null and non-numeric input give the fallback. */
export function clampRounded(value: unknown, min: number, max: number, fallback: number): number {
  const number = Number(value ?? Number.NaN);
  return Number.isFinite(number) ? Math.min(max, Math.max(min, Math.round(number))) : fallback;
}
