import { expect, it } from "vitest";
import { mergeCategoryOrder } from "./categoryLevels";

const of = (...categories: string[]) =>
  categories.map((category, n) => ({ id: `${n}`, name: "", category }));

it.each([
  ["starts from the items before the change", [], of("maso", "ovoce"), of("ovoce"), []],
  ["keeps the stored order", ["maso", "ovoce"], of("ovoce", "maso"), of("ovoce", "maso"), []],
  ["keeps the place of an emptied section", ["maso"], of("maso"), of("ovoce"), ["maso"]],
])("the order of sections %s", (_case, stored, before, after, extra) => {
  expect(mergeCategoryOrder(stored, before, after, extra)).toEqual(["maso", "ovoce"]);
});
