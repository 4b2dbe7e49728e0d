import { expect, it, vi } from "vitest";
import {
  appStateAtom,
  appStore,
  categoriesAtom,
  currentState,
  themeAtom,
  userDisplayNameAtom,
} from "./appState";

it("doesn't notify subscribers of one branch about changes to others", () => {
  const changed = vi.fn();
  appStore.sub(categoriesAtom, changed);
  appStore.set(themeAtom, "dark");
  appStore.set(themeAtom, (theme) => (theme === "dark" ? "light" : "glass"));
  expect(currentState().theme).toBe("light");
  expect(changed).not.toHaveBeenCalled();

  appStore.set(appStateAtom, (state) => ({ ...state, categories: [] }));
  expect(changed).toHaveBeenCalledTimes(1);
});

it.each([
  [{ name: "Jana", email: "jana@example.cz" }, "Jana"],
  [{ name: "", email: "jana@example.cz" }, "jana@example.cz"],
  [{ name: "", email: "" }, null],
  [null, null],
])("derives the display name of %j", (user, name) => {
  appStore.set(appStateAtom, (state) => ({ ...state, auth: { mode: "logged", user } }));
  expect(appStore.get(userDisplayNameAtom)).toBe(name);
});
