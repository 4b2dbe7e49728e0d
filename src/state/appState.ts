import { atom, createStore, type WritableAtom } from "jotai";
import { atomWithStorage } from "jotai/utils";
import { appStorage } from "./appStorage";
import { defaultAppState } from "./defaultAppState";
import { isPreviewMode } from "./previewMode";
import { appStateKey } from "./storageKeys";
import type { AppState, ThemeName } from "./types";

/** The app's only Jotai store; code outside React reads and writes through it too. */
export const appStore = createStore();

type Update<Value> = Value | ((current: Value) => Value);

/** The whole state tree. Update it immutably: copy the changed branches, share the rest. */
export const appStateAtom: WritableAtom<AppState, [Update<AppState>], void> = isPreviewMode()
  ? atom<AppState>({ ...defaultAppState, auth: { mode: "preview", user: null } })
  : atomWithStorage<AppState>(appStateKey, defaultAppState, appStorage, { getOnInit: true });

/** The tree of this moment, for code outside React's rendering. */
export const currentState = () => appStore.get(appStateAtom);

export const themeAtom = atom(
  (get) => get(appStateAtom).theme,
  (_get, set, next: Update<ThemeName>) =>
    set(appStateAtom, (state) => ({
      ...state,
      theme: typeof next === "function" ? next(state.theme) : next,
    })),
);
export const localeAtom = atom(
  (get) => get(appStateAtom).locale,
  (_get, set, locale: string) => set(appStateAtom, (state) => ({ ...state, locale })),
);

export const categoriesAtom = atom((get) => get(appStateAtom).categories);
export const mapSymbolsAtom = atom((get) => get(appStateAtom).mapSymbols);
export const sharedUsersAtom = atom((get) => get(appStateAtom).sharedUsers);

export const isSignedOutAtom = atom((get) => get(appStateAtom).auth.mode === "none");

export const userDisplayNameAtom = atom((get) => {
  const user = get(appStateAtom).auth.user;
  return user?.name || user?.email || null;
});
