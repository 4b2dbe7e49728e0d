/*
 * Checks the order of the tips: a round is a permutation of the table, going back wraps within it,
 * and a new round doesn't open with the tip that closed the last one.
 */
import { afterEach, expect, it, vi } from "vitest";
import { shuffleTips, stepTipCarousel } from "./tipOrder";
import { recommendedTips } from "./tipTable";

// Otherwise the fixed `Math.random` would carry over into later tests.
afterEach(() => vi.restoreAllMocks());

it("shows every tip once in a round, and wraps backwards within it", () => {
  const order = shuffleTips();
  expect(new Set(order.map(({ id }) => id)).size).toBe(recommendedTips.length);
  expect(stepTipCarousel({ order, pos: 0 }, 1)).toEqual({ order, pos: 1 });
  expect(stepTipCarousel({ order, pos: 0 }, -1)).toEqual({ order, pos: order.length - 1 });
});

it("never starts a new round with the tip just shown", () => {
  // Leaves the table's order as it is, so the new round would start with its first tip.
  vi.spyOn(Math, "random").mockReturnValue(0.999);
  // Reversed, the order ends with the table's first tip, the very one the new round would open
  // with. The first two are therefore swapped.
  const order = recommendedTips.toReversed();
  const next = stepTipCarousel({ order, pos: order.length - 1 }, 1);
  expect(next.pos).toBe(0);
  expect(next.order.slice(0, 2)).toEqual([recommendedTips[1], recommendedTips[0]]);
});
