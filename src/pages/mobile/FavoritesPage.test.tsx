import { act } from "react";
import { createRoot } from "react-dom/client";
import { expect, it } from "vitest";
import { listOf, namesOf, startWith, toast } from "../../lists/testLists";
import FavoritesPage from "./FavoritesPage";

it.each([
  [false, ["Mrkev"], '„Mrkev" přidáno ✓'],
  [true, [], "Košík je zamčený"],
])("adds a suggestion to the active list (locked: %s)", (locked, names, text) => {
  startWith([listOf("l", [], { locked })]);
  const page = document.createElement("div");
  const root = createRoot(page);
  act(() => root.render(<FavoritesPage />));
  act(() => page.querySelector<HTMLElement>(".btn--text")?.click());
  expect([namesOf("l"), toast()]).toEqual([names, text]);
  act(() => root.unmount());
});
