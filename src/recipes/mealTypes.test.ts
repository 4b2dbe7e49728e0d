/*
 * Checks that withUnknownMeals appends "Brunch" alone when the keys also hold a built-in key, null
 * and a generated key.
 */
import { expect, it } from "vitest";
import { newClientId } from "../state/ids";
import { builtInMealTypes, withUnknownMeals } from "./mealTypes";

it("offers an unknown text as a meal type, but not another device's generated key", () => {
  const meals = withUnknownMeals(builtInMealTypes, ["obed", null, "Brunch", newClientId("m")]);
  expect(meals.slice(builtInMealTypes.length)).toEqual([{ key: "Brunch", label: "Brunch" }]);
});
