import { nativeStorageSet } from "../native/keyValueStore";
import { isRecord } from "../utils/isRecord";
import { appStateKey } from "./storageKeys";

/** Older versions kept an API key with the tree. It leaves every account's copy on the device. */
export async function purgeStoredApiKeys(): Promise<void> {
  try {
    for (const key of Object.keys(localStorage)) {
      if (key !== appStateKey && !key.startsWith(`${appStateKey}__`)) continue;
      const text = withoutApiKey(localStorage.getItem(key) ?? "");
      if (text === null) continue;
      localStorage.setItem(key, text);
      await nativeStorageSet(key, text);
    }
  } catch (error) {
    console.warn("[storage] purge apiKey failed", error);
  }
}

/** Null when there is nothing to remove. */
function withoutApiKey(text: string): string | null {
  // Spares nearly every start from reading whole trees here.
  if (!text.includes('"apiKey"')) return null;
  try {
    const tree: unknown = JSON.parse(text);
    if (!isRecord(tree) || !("apiKey" in tree)) return null;
    const { apiKey: _, ...rest } = tree;
    return JSON.stringify(rest);
  } catch {
    return null;
  }
}
