import { expect, it } from "vitest";
import { levelTitle, xpTargetForLevel } from "./levels";

it.each([
  [0, "Začátečník", 1000],
  [1, "Začátečník", 1000],
  [3, "Zkušený kupec", 2000],
  [9, "Legenda obchodů", 5000],
])("knows level %i", (level, title, target) => {
  expect([levelTitle(level), xpTargetForLevel(level)]).toEqual([title, target]);
});
