import { expect, it, vi } from "vitest";
import {
  appStateAtom,
  appStore,
  categoriesAtom,
  currentState,
  themeAtom,
  userDisplayNameAtom,
} from "./appState";
import { appStateKey } from "./storageKeys";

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

it("keeps what another tab has stored while this one was frozen", () => {
  const stop = appStore.sub(appStateAtom, () => {});
  const names = (text = JSON.stringify(currentState())) =>
    JSON.parse(text).folders.map(({ name }: { name: string }) => name);
  const storeElsewhere = (name: string) => {
    const text = JSON.stringify({ ...currentState(), folders: [{ id: "f", name }] });
    localStorage.setItem(appStateKey, text);
  };
  const storedNames = () => names(localStorage.getItem(appStateKey) ?? "");

  // Its timers run before its storage events.
  const hidden = vi.spyOn(document, "hidden", "get").mockReturnValue(true);
  storeElsewhere("Chata");
  appStore.set(appStateAtom, (state) => ({ ...state, activeListId: "late" }));
  dispatchEvent(new StorageEvent("storage", { key: appStateKey }));
  expect([names(), storedNames()]).toEqual([["Chata"], ["Chata"]]);
  appStore.set(appStateAtom, (state) => ({ ...state, activeListId: "l" }));
  expect(localStorage.getItem(appStateKey)).toContain('"activeListId":"l"');

  storeElsewhere("Zahrada");
  hidden.mockReturnValue(false);
  document.dispatchEvent(new Event("visibilitychange", { bubbles: true }));
  expect(names()).toEqual(["Zahrada"]);
  stop();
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
