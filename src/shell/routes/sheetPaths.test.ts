import { expect, it } from "vitest";
import { isSheetPath } from "./sheetPaths";

it.each([
  ["/list/abc/menu/", true],
  ["/x/list/abc/menu", true],
  ["/list/abc/item/x/edit", true],
  ["/list/new", true],
  ["/map/place/new", true],
  ["/map/share/link", true],
  ["/recipes/r1/row/step/new", true],
  ["/list/new/", false],
  ["/list/abc/item/x/detail", false],
  ["/recipes/new", false],
  ["/map", false],
  ["", false],
])("classifies %s as a sheet path: %s", (path, sheet) => expect(isSheetPath(path)).toBe(sheet));
