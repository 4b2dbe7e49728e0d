import { expect, it } from "vitest";
import { listOperations } from "../listOperations";
import { listOf, namesOf, startWith, toast } from "../testLists";
import { clipboardOperations } from "./useListClipboard";

const { askCopyToClipboard, askCutToClipboard, clipboardFor, pasteClipboard } = clipboardOperations;
const source = listOf("source", ["mléko", "dort", ["mouka"]]);
const target = listOf("target", []);

it.each([
  ["copy", "locked", "Vloženo do „target“ · 3 položky", true],
  ["cut", "locked", "Ze zamčeného košíku jde jen kopírovat", false],
  ["copy", "in the trash", "Vloženo do „target“ · 3 položky", true],
  ["copy", "emptied", "Není co vložit", undefined],
])("after a %s from a list that is now %s says: %s", (mode, fate, text, canPaste) => {
  startWith([source, target]);
  (mode === "cut" ? askCutToClipboard : askCopyToClipboard)(source);
  expect(toast()).toMatch(/ · 3 položky$/);
  if (fate === "locked") listOperations.setListLocked("source", true);
  if (fate === "in the trash") listOperations.removeList("source");
  if (fate === "emptied") listOperations.removeItems("source", ["mléko", "dort"]);

  expect(clipboardFor("source")).toBeNull();
  expect(clipboardFor("target")?.canPaste).toBe(canPaste);
  pasteClipboard(target);
  expect(toast()).toBe(text);
  expect(namesOf("target")).toEqual(canPaste ? ["mléko", "dort", ["mouka"]] : []);
});
