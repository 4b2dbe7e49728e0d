import { nativeStorageGet } from "../native/keyValueStore";
import { isNativeApp } from "../native/platform";
import { jsonText } from "./jsonText";
import { migrateAppState } from "./migrateAppState";
import { countMirror, preferMirror, queueForMirror, writeMirror } from "./nativeMirror";
import { repairQueue } from "./repairQueue";
import { appStateKey, sandboxOwnerKey, syncQueueKey } from "./storageKeys";
import { isStored, readText, removeText, writeText } from "./storedText";

/**
 * localStorage blocks for tens of milliseconds per million characters, so a larger tree is written
 * once a second. The queue is written at once: until it is stored, another tab starts from the old one.
 */
const largeLength = 100_000;
const throttleMs = 1000;
let timer: ReturnType<typeof setTimeout> | undefined;

/** What was last read or written, by key: reading and parsing are slow too. */
const last = new Map<string, { text: string | null; value?: object }>();

/** Values not written yet, by key. */
const waiting = new Map<string, object>();

let frozen = false;

/** Storage adapter of the persisted atoms: localStorage, mirrored to native Preferences. */
export const appStorage = {
  getItem<Value>(key: string, fallback: Value): Value {
    return readValue(key, readText(key), fallback);
  },

  setItem(key: string, value: object): void {
    const isTree = key === appStateKey;
    // After a suspension, timers run before the storage events of all that other tabs have stored.
    if (isTree && document.hidden && isStoredElsewhere(key)) return;
    waiting.set(key, value);
    const isLarge = (last.get(key)?.text?.length ?? 0) > largeLength;
    // Only the focused tab may wait: a late write from another would overwrite the user's changes.
    const mayWait = isTree && isLarge && !document.hidden && document.hasFocus();
    if (mayWait) timer ??= setTimeout(storeWaiting, throttleMs);
    else storeNow(key);
  },

  removeItem(key: string): void {
    waiting.delete(key);
    if (frozen) return;
    removeText(key);
    queueForMirror(key, "");
    writeMirror();
  },

  /** Reports changes made by other tabs. */
  subscribe<Value>(key: string, onChange: (value: Value) => void, fallback: Value): () => void {
    const following = new AbortController();
    const { signal } = following;
    // Reads storage, as an event's `newValue` may be older than this tab's last write.
    const follow = () => {
      // A pending write of this tab comes later and wins.
      if (!waiting.has(key)) onChange(readValue(key, readText(key), fallback));
    };
    window.addEventListener("storage", (e) => e.key === key && follow(), { signal });
    // A page that was suspended gets them late, and one from the back/forward cache not at all.
    // Captured, as other listeners start to work with the data.
    const catchUp = () => !document.hidden && isStoredElsewhere(key) && follow();
    window.addEventListener("visibilitychange", catchUp, { signal, capture: true });
    return () => following.abort();
  },
};

/** Whether another tab has written a value whose storage event has not arrived yet. */
function isStoredElsewhere(key: string): boolean {
  const text = readText(key);
  // No tab removes a value; the browser or the user has emptied localStorage.
  return !frozen && !waiting.has(key) && text !== null && text !== last.get(key)?.text;
}

/** That value. */
export function storedElsewhere<Value>(key: string, fallback: Value): Value | undefined {
  return isStoredElsewhere(key) ? appStorage.getItem(key, fallback) : undefined;
}

export const isAppStorageFrozen = () => frozen;

/** Whether leaving the page would lose what a full localStorage has refused. The native app mirrors it. */
export const holdsUnstoredState = () => !frozen && !isNativeApp() && !isStored(appStateKey);

function readValue<Value>(key: string, text: string | null, fallback: Value): Value {
  const known = last.get(key);
  if (known?.value && known.text === text) return known.value as Value;
  last.set(key, { text });
  if (!text) return fallback;
  try {
    const value = repaired(key, JSON.parse(text));
    // Corrupt JSON must not turn an array into an object, or the reverse.
    const isSameKind = Array.isArray(value) === Array.isArray(fallback);
    if (!isSameKind || !(value instanceof Object)) return fallback;
    last.set(key, { text, value });
    return value as Value;
  } catch (error) {
    console.warn("[storage] read failed", key, error);
    return fallback;
  }
}

function repaired(key: string, value: unknown): unknown {
  if (key === syncQueueKey) return repairQueue(value);
  return key === appStateKey ? migrateAppState(value) : value;
}

function storeNow(key: string): void {
  const value = waiting.get(key);
  if (!value || frozen) return;
  waiting.delete(key);
  const text = jsonText(value);
  last.set(key, { text, value });
  queueForMirror(key, text);
  if (!writeText(key, text)) preferMirror();
}

function storeWaiting(): void {
  clearTimeout(timer);
  timer = undefined;
  for (const key of waiting.keys()) storeNow(key);
}

for (const leaving of ["pagehide", "visibilitychange", "blur"]) {
  addEventListener(leaving, storeWaiting);
}

/**
 * Stores all pending writes, before the OS may kill the app: in native Preferences, if there are any.
 * Resolves to whether the next start will have them.
 */
export async function flushNativeMirror(): Promise<boolean> {
  storeWaiting();
  if (!isNativeApp()) return isStored(appStateKey);
  if (!(await writeMirror())) return false;
  // After a switch of accounts, the native store gets its owner last.
  const owner = await nativeStorageGet(sandboxOwnerKey);
  if (!frozen && owner === readText(sandboxOwnerKey)) await countMirror();
  return true;
}

/**
 * Stops the atoms from writing, so that the caller can replace the stored data and reload. Returns the
 * function that resumes writing, if the reload is called off.
 */
export function freezeAppStorage(): () => void {
  storeWaiting();
  frozen = true;
  return () => {
    frozen = false;
    storeWaiting();
  };
}
