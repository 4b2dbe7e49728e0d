/** Values that a full localStorage rejected. Reads in this tab still return them. */
const unstored = new Map<string, string>();

let notifyFull: (() => void) | undefined;

/** Registers the storage-full callback; called at most once per page load. */
export function onStorageFull(callback: () => void): void {
  notifyFull = callback;
}

export function isStorageFullError(error: unknown): boolean {
  return error instanceof DOMException && error.name === "QuotaExceededError";
}

export function readText(key: string): string | null {
  return unstored.get(key) ?? localStorage.getItem(key);
}

/** False when localStorage refused the text. */
export function writeText(key: string, text: string): boolean {
  try {
    localStorage.setItem(key, text);
    unstored.delete(key);
    retryRefusedWrites();
    return true;
  } catch (error) {
    console.warn("[storage] write failed", error);
    unstored.set(key, text);
    notifyFull?.();
    notifyFull = undefined;
    return false;
  }
}

/** There may be room by now. Each successful write retries the next one. */
function retryRefusedWrites(): void {
  const [next] = unstored;
  if (next) writeText(...next);
}

export function removeText(key: string): void {
  unstored.delete(key);
  localStorage.removeItem(key);
}

/** False while localStorage refuses the key's latest text. */
export function isStored(key: string): boolean {
  const text = unstored.get(key);
  return text === undefined || writeText(key, text);
}

// Another tab's newer value wins.
window.addEventListener("storage", ({ key }) => key && unstored.delete(key));

for (const leaving of ["pagehide", "visibilitychange"]) {
  window.addEventListener(leaving, retryRefusedWrites);
}
