type Texts = Record<string, string>;

const inMemory = {
  getItem(this: Texts, key: string) {
    return this[key] ?? null;
  },
  setItem(this: Texts, key: string, text: string) {
    this[key] = text;
  },
  removeItem(this: Texts, key: string) {
    delete this[key];
  },
};

/**
 * If the browser blocks cookies, or a web view has no storage, any access throws and the app couldn't
 * start. What it stores then lasts as long as the page.
 */
export function replaceBlockedStorage(): void {
  for (const name of ["localStorage", "sessionStorage"] as const) {
    try {
      window[name].getItem("");
    } catch {
      Object.defineProperty(window, name, { value: Object.create(inMemory) });
    }
  }
}

export const isStorageBlocked = () => !(sessionStorage instanceof Storage);
