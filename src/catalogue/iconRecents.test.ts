/*
 * Checks the stored list of recent icons: its order, its limit, its split by collection and how
 * damaged storage is read.
 */
import { beforeEach, expect, it } from "vitest";
import { readIconRecents, rememberIconRecent } from "./iconRecents";

beforeEach(() => localStorage.clear());

it("keeps the last eight, newest first and each once", () => {
  // Ten picks of nine emoji: the second 🍇 moves to the front instead of taking another place, and
  // 🥝 then pushes out 🍎, the oldest.
  for (const emoji of [..."🍎🍌🍇🍓🍉🍊🍐🍒🍇🥝"]) rememberIconRecent(emoji, "list");
  expect(readIconRecents("list").join("")).toBe("🥝🍇🍒🍐🍊🍉🍓🍌");
  expect(readIconRecents("recipe")).toEqual([]);
});

it.each([
  ["{", []],
  ['{"0":"🍎"}', []],
  ['["🍎",7,"","🍌"]', ["🍎", "🍌"]],
])("reads %s as %j", (stored, recents) => {
  // Must be the key that iconRecents builds for "list", or the last case would read an empty list.
  localStorage.setItem("zelvio_list_icon_recents", stored);
  expect(readIconRecents("list")).toEqual(recents);
});
