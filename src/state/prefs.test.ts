/*
 * Covers the merging of stored settings over defaults through a real jotai store, and the two
 * functions that decide on notifications and categories.
 */
import { createStore } from "jotai";
import { expect, it } from "vitest";
import { appStateAtom } from "./appState";
import { defaultAppState } from "./defaultAppState";
import { isNotificationAllowed } from "./notificationPrefs";
import { prefsAtom, prefsDefaults, showCategoriesFor, voiceAtom } from "./prefs";
import type { NotificationPrefs } from "./types";

it("reads stored settings over their defaults and stores every key with the first change", () => {
  const store = createStore();
  store.set(appStateAtom, {
    ...defaultAppState,
    prefs: { subItems: false },
    voice: JSON.parse('{"mode":"command","tts":true}'),
  });
  expect(store.get(prefsAtom)).toMatchObject({ subItems: false, showCategories: true });
  expect(store.get(voiceAtom)).toMatchObject({ mode: "cart", tts: true, transcription: "llm" });

  // Two patches in a row show that the second keeps what the first has stored.
  store.set(prefsAtom, { quickAdd: true });
  store.set(prefsAtom, { hapticMs: 30 });
  expect(store.get(appStateAtom).prefs).toEqual({
    ...prefsDefaults,
    subItems: false,
    quickAdd: true,
    hapticMs: 30,
  });
});

// "somethingNew" has no switch, so only the master switch could refuse it.
it.each<[Partial<NotificationPrefs>, string | undefined, boolean]>([
  [{}, "deal", true],
  [{ deal: false }, "deal", false],
  [{ deal: false }, "itemCreated", true],
  [{ deal: false }, "somethingNew", true],
  [{ enabled: false }, "itemCreated", false],
  [{ enabled: false }, undefined, false],
])("with %o allows %s: %s", (prefs, type, allowed) => {
  expect(isNotificationAllowed(prefs, type)).toBe(allowed);
});

// Each row holds the list's own setting, the preference and the result; only undefined falls back
// to the preference.
it.each([
  [false, true, false],
  [true, false, true],
  [undefined, true, true],
])("a list with showCategories %s under the preference %s: %s", (own, preference, shown) => {
  expect(showCategoriesFor({ showCategories: own }, { showCategories: preference })).toBe(shown);
});
