import { jsonText } from "./jsonText";
import { migrateAppState } from "./migrateAppState";
import { dropMirror, queueForMirror, writeMirror } from "./nativeMirror";
import { accountKeys, appStateKey } from "./storageKeys";
import { readText, removeText, writeText } from "./storedText";
import type { AppState } from "./types";

/** A browser takes tens of milliseconds for each million characters that it stores. */
const longText = 100_000;
/** A long text is stored when the user rests, for a write may hold up the next tap. */
const restMs = 500;
const longestWaitMs = 2000;
let timer: ReturnType<typeof setTimeout> | undefined;
let waitingSince: number | undefined;

/** The texts last read or stored, by key: reading one anew takes long, too. */
const lastTexts = new Map<string, string | null>();

/** What the atoms hold and storage doesn't have yet, by key. */
const waiting = new Map<string, object>();

let frozen = false;

/** Where the persisted atoms keep their values: in local storage, mirrored to the phone's own store. */
export const appStorage = {
  getItem<Value>(key: string, fallback: Value): Value {
    return readValue(key, readText(key), fallback);
  },

  setItem(key: string, value: object): void {
    waiting.set(key, value);
    // The user sees the change before the device is kept busy. Who works in another window meanwhile
    // must not lose what is stored there.
    const isWatched = !document.hidden && document.hasFocus();
    const isLong = (lastTexts.get(key)?.length ?? 0) > longText;
    if (isLong && isWatched) storeAfterRest();
    else storeNow(key);
  },

  removeItem(key: string): void {
    waiting.delete(key);
    if (frozen) return;
    removeText(key);
    queueForMirror(key, "");
    writeMirror();
  },

  /** Follows what other tabs store. */
  subscribe<Value>(key: string, onChange: (value: Value) => void, fallback: Value): () => void {
    const following = new AbortController();
    const { signal } = following;
    const follow = (text: string | null) => {
      // What waits here will be stored last, and the last one wins.
      if (!waiting.has(key)) onChange(readValue(key, text, fallback));
    };
    window.addEventListener("storage", (e) => e.key === key && follow(e.newValue), { signal });
    // A page that the browser had put aside has heard nothing meanwhile.
    window.addEventListener("pageshow", (e) => e.persisted && follow(readText(key)), { signal });
    return () => following.abort();
  },
};

/** What another tab has stored under this key and this one has not heard of yet. */
export function storedElsewhere<Value>(key: string, fallback: Value): Value | undefined {
  if (frozen || waiting.has(key)) return undefined;
  const text = readText(key);
  return text === lastTexts.get(key) ? undefined : readValue(key, text, fallback);
}

export const isAppStorageFrozen = () => frozen;

function readValue<Value>(key: string, text: string | null, fallback: Value): Value {
  lastTexts.set(key, text);
  if (!text) return fallback;
  try {
    const value = parse(key, text);
    // A queue stays a queue and a record a record, whatever has become of the stored text.
    const isSameKind = Array.isArray(value) === Array.isArray(fallback);
    return isSameKind && value instanceof Object ? value : fallback;
  } catch (error) {
    console.warn("[storage] read failed", key, error);
    return fallback;
  }
}

// Every start reads the tree twice: when its atom is made and when the phone's copy has been compared.
let lastRead: { text: string; state: AppState } | null = null;

function parse(key: string, text: string) {
  if (key !== appStateKey) return JSON.parse(text);
  if (lastRead?.text !== text) lastRead = { text, state: migrateAppState(JSON.parse(text)) };
  return lastRead.state;
}

/** Stores what waits under this key without further delay. */
export function storeNow(key: string): void {
  const value = waiting.get(key);
  if (!value || frozen) return;
  waiting.delete(key);
  lastRead = null;
  const text = jsonText(value);
  lastTexts.set(key, text);
  writeText(key, text);
  queueForMirror(key, text);
}

function storeAfterRest(): void {
  waitingSince ??= Date.now();
  const timeLeft = waitingSince + longestWaitMs - Date.now();
  clearTimeout(timer);
  timer = setTimeout(storeWaiting, Math.min(restMs, timeLeft));
}

function storeWaiting(): void {
  clearTimeout(timer);
  waitingSince = undefined;
  for (const key of waiting.keys()) storeNow(key);
}

for (const leaving of ["pagehide", "visibilitychange", "blur"]) {
  addEventListener(leaving, storeWaiting);
}

/** Brings the phone's own store up to date before the app may be ended. */
export async function flushNativeMirror(): Promise<void> {
  storeWaiting();
  await writeMirror();
}

/**
 * For whoever puts other data in the place of this page's and then loads the page again: from now on
 * nothing that the page still holds or changes reaches a storage. Should the page have to go on
 * after all, the function given back brings its data back.
 */
export function freezeAppStorage({ discardWaiting = false } = {}): () => void {
  if (discardWaiting) waiting.clear();
  storeWaiting();
  dropMirror();
  frozen = true;
  const before = accountKeys.map((key) => [key, readText(key)] as const);
  return () => {
    frozen = false;
    for (const [key, text] of before) {
      if (text === null) removeText(key);
      else writeText(key, text);
      queueForMirror(key, text ?? "");
    }
    storeWaiting();
  };
}
