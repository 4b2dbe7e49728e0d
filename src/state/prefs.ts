/*
 * Holds the defaults of the general and voice settings and exposes each group as an atom over
 * `appStateAtom`. A read lays the stored values over the defaults, and a write merges a patch into
 * them and stores the whole group. Both atoms share the one state tree, so a setter copies the
 * rest of it unchanged.
 */
import { atom } from "jotai";
import { selectAtom } from "jotai/utils";
import { appStateAtom } from "./appState";
import type { Prefs, ShoppingList, VoiceSettings } from "./types";

/**
 * The first change stores every key, so a default edited here later reaches only those who have no
 * stored value for it. The merge is shallow: a stored `doneStage` or `bottomNavModules` replaces
 * the default as a whole, without filling in missing parts.
 */
export const prefsDefaults: Prefs = {
  animations: true,
  autoCreateCategories: false,
  autoListColor: false,
  heroActiveList: true,
  homeView: "carts",
  showCategories: true,
  doneCarts: "bottom",
  itemDensity: "normal",
  listDensity: "normal",
  doneToBottom: true,
  doneToBottomDelay: true,
  keepEmptyCategories: false,
  dragReorder: true,
  swipeDelete: true,
  joinedItems: true,
  showImportSource: true,
  quickAdd: false,
  subItems: true,
  subItemsInline: true,
  subItemsInTotals: true,
  subItemsPriceInParent: false,
  itemDetailView: "sheet",
  deleteEmptyNoConfirm: true,
  itemSort: "manual",
  categorySort: "manual",
  calendarView: "list",
  calendarDoneTasks: "strike",
  bottomNavModules: ["basket", "mapPlaces", "calendar"],
  showItemColorsInCart: true,
  showItemColorsInBasket: true,
  showItemPhotosInList: false,
  showItemNotesInList: false,
  glassBlur: 20,
  glassWallpaperBlur: 85,
  localPhotosOnly: false,
  localListsOnly: false,
  localStoresOnly: false,
  localMapPlacesOnly: false,
  localRecipesOnly: false,
  localVoiceOnly: false,
  familyPlaces: true,
  mapSymbolMode: "group",
  checkStages: [],
  doneStage: { name: "Dokončení", icon: "✅" },
  hapticStyle: "click",
  hapticMs: 12,
  hapticAmplitude: 200,
};

/**
 * The setter can store another `mode`, but `voiceAtom` overrides it on each read.
 */
export const voiceDefaults: VoiceSettings = {
  quickList: true,
  pushToTalk: false,
  transcription: "llm",
  language: "cs",
  mode: "cart",
  tts: false,
};

/**
 * Selecting the part first keeps `prefsAtom` from recomputing, and handing out a new object, when
 * something else in the tree changes.
 */
const storedPrefsAtom = selectAtom(appStateAtom, (state) => state.prefs);
const storedVoiceAtom = selectAtom(appStateAtom, (state) => state.voice);

/** The preferences merged over their defaults; the setter takes a patch. */
export const prefsAtom = atom(
  (get): Prefs => ({ ...prefsDefaults, ...get(storedPrefsAtom) }),
  (_get, set, patch: Partial<Prefs>) =>
    set(appStateAtom, (state) => ({
      ...state,
      prefs: { ...prefsDefaults, ...state.prefs, ...patch },
    })),
);

/**
 * The mode always reads "cart", which switches the spoken app commands off, whatever is stored. The
 * rest are the voice settings merged over their defaults; the setter takes a patch.
 */
export const voiceAtom = atom(
  (get): VoiceSettings => ({ ...voiceDefaults, ...get(storedVoiceAtom), mode: "cart" }),
  (_get, set, patch: Partial<VoiceSettings>) =>
    set(appStateAtom, (state) => ({
      ...state,
      voice: { ...voiceDefaults, ...state.voice, ...patch },
    })),
);

/** A list's own setting overrides the preference. */
export function showCategoriesFor(
  list: Pick<ShoppingList, "showCategories"> | null | undefined,
  prefs: Pick<Prefs, "showCategories">,
): boolean {
  // Only null and undefined fall through, so a list's own false wins over a preference of true. A
  // missing preference counts as false.
  return list?.showCategories ?? Boolean(prefs.showCategories);
}
