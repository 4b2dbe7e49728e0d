import { expect, it } from "vitest";
import { paletteTabStop } from "./paletteTabStop";

it.each([
  [2, 2],
  ["#123456", "#D64545"],
  [null, "#D64545"],
])("leads Tab from the chosen colour %s to %s", (chosen, tabStop) =>
  expect(paletteTabStop(chosen)).toBe(tabStop),
);
