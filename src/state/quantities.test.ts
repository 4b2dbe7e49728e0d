/*
 * Checks that only a single piece is hidden: "10" and "1 kg" stay.
 */
import { expect, it } from "vitest";
import { displayQty } from "./quantities";

it.each([
  ["1", ""],
  ["1 KS", ""],
  [" 2 ks ", "2 ks"],
  ["1 kg", "1 kg"],
  ["10", "10"],
])("shows the quantity %j as %j", (qty, text) => {
  expect(displayQty(qty)).toBe(text);
});
