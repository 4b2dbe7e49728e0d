/** Texts that the full device did not take. For this page they count as stored. */
const unstored = new Map<string, string>();

let tellUser: (() => void) | undefined;

/** Names what tells the user that changes may not be kept. It happens once in the life of the page. */
export function onStorageFull(tell: () => void): void {
  tellUser = tell;
}

export function readText(key: string): string | null {
  return unstored.get(key) ?? localStorage.getItem(key);
}

export function writeText(key: string, text: string): void {
  try {
    localStorage.setItem(key, text);
    unstored.delete(key);
    // There may be room now for what found none before.
    const [next] = unstored;
    if (next) writeText(...next);
  } catch (error) {
    console.warn("[storage] write failed", error);
    unstored.set(key, text);
    tellUser?.();
    tellUser = undefined;
  }
}

export function removeText(key: string): void {
  unstored.delete(key);
  localStorage.removeItem(key);
}

// Another tab has stored something later.
window.addEventListener("storage", ({ key }) => key && unstored.delete(key));
