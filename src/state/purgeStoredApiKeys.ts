import { nativeStorageSet } from "../native/keyValueStore";
import { isRecord } from "../utils/isRecord";
import { appStateKey } from "./storageKeys";

/** Removes the API key that older versions stored in the tree, from every account's copy. */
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
  // Avoids parsing every stored tree at each start.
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
