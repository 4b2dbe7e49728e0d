import { Preferences } from "@capacitor/preferences";
import { isNativeApp } from "./platform";

// The phone's own store of texts. In a browser there is none.

/** Passes failures on, for callers that must not take a failed read for a missing value. */
export const strictNativeStorage = {
  get: async (key: string) => (await Preferences.get({ key })).value,
  set: (key: string, value: string) => Preferences.set({ key, value }),
  remove: (key: string) => Preferences.remove({ key }),
};

// The functions below never reject.

export async function nativeStorageGet(key: string): Promise<string | null> {
  if (!isNativeApp()) return null;
  try {
    return (await Preferences.get({ key })).value;
  } catch (error) {
    console.warn("[nativeStorage] read failed", error);
    return null;
  }
}

/** Tells whether the phone has kept the text. */
export async function nativeStorageSet(key: string, text: string): Promise<boolean> {
  if (!isNativeApp()) return false;
  try {
    await Preferences.set({ key, value: text });
    return true;
  } catch (error) {
    console.warn("[nativeStorage] write failed", error);
    return false;
  }
}

export async function nativeStorageRemove(key: string): Promise<void> {
  if (!isNativeApp()) return;
  try {
    await Preferences.remove({ key });
  } catch (error) {
    console.warn("[nativeStorage] remove failed", error);
  }
}
