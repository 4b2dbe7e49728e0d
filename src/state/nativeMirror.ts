import { nativeStorageSet } from "../native/keyValueStore";
import { isNativeApp } from "../native/platform";

const mirrorDelayMs = 300;

interface Unmirrored {
  text: string;
  writing: boolean;
}

/** By key, what the phone's own store doesn't have yet. */
const unmirrored = new Map<string, Unmirrored>();
let timer: ReturnType<typeof setTimeout> | undefined;

/** Copies a text to the phone's own store, in one batch with all that comes within the delay. */
export function queueForMirror(key: string, text: string): void {
  if (!isNativeApp()) return;
  unmirrored.set(key, { text, writing: false });
  // Not started anew by what comes later, or a stream of changes would put the copy off for ever.
  timer ??= setTimeout(() => {
    timer = undefined;
    for (const [queued, entry] of unmirrored) write(queued, entry);
  }, mirrorDelayMs);
}

/** Writes all that waits now, one after another. */
export async function writeMirror(): Promise<void> {
  stopTimer();
  for (const [key, entry] of [...unmirrored]) await write(key, entry);
}

export function dropMirror(): void {
  stopTimer();
  unmirrored.clear();
}

function stopTimer(): void {
  clearTimeout(timer);
  timer = undefined;
}

/** A text that the phone doesn't take stays here and goes with the next writes. */
async function write(key: string, entry: Unmirrored): Promise<void> {
  const isNewest = () => unmirrored.get(key) === entry;
  if (entry.writing || !isNewest()) return;
  entry.writing = true;
  const stored = await nativeStorageSet(key, entry.text);
  entry.writing = false;
  if (stored && isNewest()) unmirrored.delete(key);
}
