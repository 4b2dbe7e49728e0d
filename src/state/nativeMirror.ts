import { nativeStorageSet } from "../native/keyValueStore";
import { isNativeApp } from "../native/platform";
import { mirrorCountKey, sandboxedKeys } from "./storageKeys";
import { isStored, readText, writeText } from "./storedText";

const mirrorDelayMs = 300;

interface Unmirrored {
  text: string;
  writing?: Promise<void>;
}

/** Values not yet written to native Preferences, by key. */
const unmirrored = new Map<string, Unmirrored>();
let timer: ReturnType<typeof setTimeout> | undefined;

/** Queues a value for the next batched write to native Preferences. */
export function queueForMirror(key: string, text: string): void {
  if (!isNativeApp()) return;
  unmirrored.set(key, { text });
  // Throttled, not debounced: a stream of changes would postpone the write for ever.
  timer ??= setTimeout(() => {
    timer = undefined;
    for (const [queued, entry] of unmirrored) write(queued, entry);
  }, mirrorDelayMs);
}

/** Flushes the queue, one key after another. Resolves to whether the native store has everything now. */
export async function writeMirror(): Promise<boolean> {
  clearTimeout(timer);
  timer = undefined;
  for (const [key, entry] of [...unmirrored]) await write(key, entry);
  return unmirrored.size === 0;
}

/** A failed write stays queued and is retried with the next batch. */
async function write(key: string, entry: Unmirrored): Promise<void> {
  const isNewest = () => unmirrored.get(key) === entry;
  if (!isNewest()) return;
  entry.writing ??= nativeStorageSet(key, entry.text).then((stored) => {
    entry.writing = undefined;
    if (stored && isNewest()) unmirrored.delete(key);
  });
  await entry.writing;
}

const nextCount = () => String(Number(readText(mirrorCountKey)) + 1);

/** Has the next start take the native copy, as localStorage has refused a text. */
export function preferMirror(): void {
  queueForMirror(mirrorCountKey, nextCount());
}

/** Call it when the native store has everything. localStorage counts along if it has everything too. */
export async function countMirror(): Promise<void> {
  const count = nextCount();
  if (sandboxedKeys.every(isStored)) writeText(mirrorCountKey, count);
  await nativeStorageSet(mirrorCountKey, count);
}
