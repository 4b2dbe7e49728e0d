import { type RecommendedTip, recommendedTips } from "./tipTable";

export interface TipPosition {
  order: readonly RecommendedTip[];
  pos: number;
}

function swap(tips: RecommendedTip[], a: number, b: number): void {
  const [first, second] = [tips[a], tips[b]];
  if (first && second) [tips[a], tips[b]] = [second, first];
}

export function shuffleTips(): RecommendedTip[] {
  const tips = [...recommendedTips];
  for (let i = tips.length - 1; i > 0; i--) swap(tips, i, Math.floor(Math.random() * (i + 1)));
  return tips;
}

/** Backwards the order wraps around. After its end comes a new one, which never repeats the last tip. */
export function stepTipCarousel({ order, pos }: TipPosition, step: number): TipPosition {
  if (step < 0) return { order, pos: (pos || order.length) - 1 };
  if (pos + 1 < order.length) return { order, pos: pos + 1 };
  const next = shuffleTips();
  if (next[0]?.id === order[pos]?.id) swap(next, 0, 1);
  return { order: next, pos: 0 };
}
