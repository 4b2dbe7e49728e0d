import { expect, it } from "vitest";
import {
  colorClass,
  colorHex,
  colorPalette,
  colorVars,
  contrastTextColor,
  normalizeDtoColor,
} from "./colors";

it.each([
  ["#abcdef", "color-custom", "#abcdef"],
  ["2", "color-2", "#7FCBBF"],
  [4, "color-4", "#9DC9DE"],
  [5, "color-custom", "#93A0B5"],
  ["#ABC", "color-custom", "#93A0B5"],
  [null, "color-custom", "#93A0B5"],
])("resolves the stored colour %s", (value, styleClass, hex) => {
  expect(colorClass(value)).toBe(styleClass);
  expect(colorHex(value)).toBe(hex);
});

it.each([
  ["#abcdef", "#abcdef"],
  ["2", 2],
  [9, null],
  ["", null],
  [null, null],
])("reads an item's colour %j as %j", (value, color) => {
  expect(normalizeDtoColor(value)).toBe(color);
});

it.each([
  ["#D64545", "#000"],
  ["#A8452E", "#fff"],
  [1, "#fff"],
])("gives %s the text colour %s", (color, text) => {
  expect(contrastTextColor(color)).toBe(text);
});

it("gives cards the shades of a colour, and leaves the legacy palette to the stylesheet", () => {
  expect(colorVars("#93A0B5")).toEqual({
    "--lc-soft": "#e4e7ed",
    "--lc-base": "#c4cbd6",
    "--lc-deep": "#aeb8c8",
    "--lc-dark-soft": "#383d45",
    "--lc-dark-deep": "#545b67",
    "--lc-glass": "rgba(179, 189, 203, 0.92)",
    "--lc-glass-mid": "rgba(189, 192, 219, 0.86)",
    "--lc-glass-hero": "rgba(179, 189, 203, 0.22)",
    "--lc-tint": "rgba(171, 181, 197, 0.85)",
  });
  expect(colorPalette.filter(({ value }) => !colorVars(value)).map(({ value }) => value)).toEqual([
    1, 2, 4, 3,
  ]);
});
