/*
 * Checks that recipePatchOf writes the edited fields alone, with names trimmed, "1.5" cut to 1,
 * and unusable numbers turned into null with a clear flag.
 */
import { expect, it } from "vitest";
import { recipePatchOf } from "./recipeForm";

it.each([
  [{ name: " Guláš " }, { name: "Guláš" }],
  [{ timeMinutes: "1.5" }, { timeMinutes: 1, time: "1 min", clearTimeMinutes: false }],
  [{ timeMinutes: "-5" }, { timeMinutes: null, time: "", clearTimeMinutes: true }],
  [{ servings: "" }, { servings: null, clearServings: true }],
  [{ meal: null }, { meal: null }],
])("writes %j and nothing else", (edits, patch) =>
  expect(recipePatchOf(null, edits)).toEqual(patch),
);
