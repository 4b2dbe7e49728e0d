/** A whole number within the bounds. An empty field counts as 0; null and words give the fallback. */
export function clampRounded(value: unknown, min: number, max: number, fallback: number): number {
  const number = Number(value ?? Number.NaN);
  return Number.isFinite(number) ? Math.min(max, Math.max(min, Math.round(number))) : fallback;
}
