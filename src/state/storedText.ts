/** Texts that the full device did not take. For this page they count as stored. */
const unstored = new Map<string, string>();

let tellUser: (() => void) | undefined;

/** Registers the storage-full callback; called at most once per page load. */
export function onStorageFull(tell: () => void): void {
  tellUser = tell;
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
    tellUser?.();
    tellUser = undefined;
    return false;
  }
}

/** There may be room by now. Each successful write goes on to the next. */
function retryRefusedWrites(): void {
  const [next] = unstored;
  if (next) writeText(...next);
}

export function removeText(key: string): void {
  unstored.delete(key);
  localStorage.removeItem(key);
}

// Another tab has stored something later.
window.addEventListener("storage", ({ key }) => key && unstored.delete(key));

for (const leaving of ["pagehide", "visibilitychange"]) {
  window.addEventListener(leaving, retryRefusedWrites);
}
