import { expect, it } from "vitest";
import { searchSymbols, symbolPickerGroups } from "./symbolPickerGroups";

const groups = symbolPickerGroups([{ code: "s1", label: "Houby" }]);
const food = groups.find(({ id }) => id === "jidlo")?.symbols.map(({ code }) => code);

it.each([
  ["napoje", []],
  [" KAVARNA ", ["cafe"]],
  ["jidlo a piti", food],
  ["vlastní kat", ["s1"]],
])("searches for %j", (text, codes) => {
  expect(searchSymbols(groups, text).map(({ code }) => code)).toEqual(codes);
});

it("has a group of custom symbols only when there are some", () => {
  expect([symbolPickerGroups([]).length, groups.length]).toEqual([8, 9]);
});
