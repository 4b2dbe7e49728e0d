import { isNativeApp } from "./platform";

// Capacitor Preferences, the native key-value store. Not used in a browser.

let loading: Promise<typeof import("@capacitor/preferences")> | undefined;

/** Loaded by the first read at boot; one promise keeps the calls in their order. */
function plugin() {
  loading ??= import("@capacitor/preferences");
  return loading;
}

/** Rejects on failure, for callers that must tell a failed read from a missing value. */
export const strictNativeStorage = {
  get: async (key: string) => (await (await plugin()).Preferences.get({ key })).value,
  set: async (key: string, value: string) => (await plugin()).Preferences.set({ key, value }),
  remove: async (key: string) => (await plugin()).Preferences.remove({ key }),
  keys: async () => (await (await plugin()).Preferences.keys()).keys,
};

// The functions below never reject.

export async function nativeStorageGet(key: string): Promise<string | null> {
  if (!isNativeApp()) return null;
  try {
    return await strictNativeStorage.get(key);
  } catch (error) {
    console.warn("[nativeStorage] read failed", error);
    return null;
  }
}

/** Resolves to whether the write succeeded. */
export async function nativeStorageSet(key: string, text: string): Promise<boolean> {
  if (!isNativeApp()) return false;
  try {
    await strictNativeStorage.set(key, text);
    return true;
  } catch (error) {
    console.warn("[nativeStorage] write failed", error);
    return false;
  }
}

export async function nativeStorageRemove(key: string): Promise<void> {
  if (!isNativeApp()) return;
  try {
    await strictNativeStorage.remove(key);
  } catch (error) {
    console.warn("[nativeStorage] remove failed", error);
  }
}
