import { expect, it } from "vitest";
import { counted } from "./counted";

it.each([
  [0, "0 položek"],
  [1, "1 položka"],
  [2, "2 položky"],
  [4, "4 položky"],
  [5, "5 položek"],
])("counts %i", (count, text) => {
  expect(counted(count, "položka", "položky", "položek")).toBe(text);
});
