/*
 * Walks down the sources of a place's label, with one case for each step from the brief to the
 * fixed text.
 */
import { expect, it } from "vitest";
import { placeKindLabel } from "./placeKindLabel";

const mapPlace = { id: "m", name: "Zrnko", symbol: "cafe" };

// "Zrnko " is the place's name once trimmed, so it is passed over and the bakery symbol decides,
// ahead of the map place's cafe.
it.each([
  [{ placeLabel: "Pekařství" }, { brief: { kind: " Bistro " } }, "Bistro"],
  [{ placeLabel: "Pekařství", symbol: "bakery" }, { brief: { kind: "" } }, "Pekařství"],
  [{ placeLabel: "Zrnko ", symbol: "bakery" }, { mapPlace }, "Pekárna"],
  [{ symbol: " " }, { mapPlace }, "Kavárna"],
  [{}, {}, "Místo z mapy"],
])("of %j with %j is %s", (item, known, label) => {
  expect(placeKindLabel({ name: "Zrnko", ...item }, known)).toBe(label);
});
