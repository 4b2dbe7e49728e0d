/** The storage adapter of the persisted atoms. */
export const appStorage = {
  getItem<T>(key: string, fallback: T): T {
    const text = localStorage.getItem(key);
    if (text === null) return fallback;
    try {
      return JSON.parse(text) as T;
    } catch {
      return fallback;
    }
  },
  setItem<T>(key: string, value: T): void {
    localStorage.setItem(key, JSON.stringify(value));
  },
  removeItem(key: string): void {
    localStorage.removeItem(key);
  },
};
