import { vi } from "vitest";

/** For tests: a localStorage that is full for some texts, until `vi.unstubAllGlobals`. */
export function fillLocalStorage(isRefused: (key: string, text: string) => boolean): void {
  const real = localStorage;
  vi.stubGlobal("localStorage", {
    getItem: (key: string) => real.getItem(key),
    removeItem: (key: string) => real.removeItem(key),
    setItem: (key: string, text: string) => {
      if (isRefused(key, text)) throw new DOMException("full", "QuotaExceededError");
      real.setItem(key, text);
    },
  });
}
