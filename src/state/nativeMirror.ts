import { nativeStorageSet } from "../native/keyValueStore";
import { isNativeApp } from "../native/platform";

const mirrorDelayMs = 300;

interface Unmirrored {
  text: string;
  writing: boolean;
}

/** Values not yet written to native Preferences, by key. */
const unmirrored = new Map<string, Unmirrored>();
let timer: ReturnType<typeof setTimeout> | undefined;

/** Precedes what localStorage had no room for: the older text there must not win at the next start. */
export const newerMark = " ";

/** Queues a value for the next batched write to native Preferences. */
export function queueForMirror(key: string, text: string): void {
  if (!isNativeApp()) return;
  unmirrored.set(key, { text, writing: false });
  // Throttled, not debounced: a stream of changes would postpone the write for ever.
  timer ??= setTimeout(() => {
    timer = undefined;
    for (const [queued, entry] of unmirrored) write(queued, entry);
  }, mirrorDelayMs);
}

/** Flushes the queue, one key after another. Resolves to whether the native store has everything now. */
export async function writeMirror(): Promise<boolean> {
  stopTimer();
  for (const [key, entry] of [...unmirrored]) await write(key, entry);
  return unmirrored.size === 0;
}

export function dropMirror(): void {
  stopTimer();
  unmirrored.clear();
}

function stopTimer(): void {
  clearTimeout(timer);
  timer = undefined;
}

/** A failed write stays queued and is retried with the next batch. */
async function write(key: string, entry: Unmirrored): Promise<void> {
  const isNewest = () => unmirrored.get(key) === entry;
  if (entry.writing || !isNewest()) return;
  entry.writing = true;
  const stored = await nativeStorageSet(key, entry.text);
  entry.writing = false;
  if (stored && isNewest()) unmirrored.delete(key);
}
