import type { Atom } from "jotai";
import { appStore } from "./appState";
import { holdsUnstoredState } from "./appStorage";
import { onStorageFull } from "./storedText";
import { queueToast } from "./toast";

/**
 * Mounts persisted atoms for good, so that they re-read storage and stay in sync with other tabs.
 * Call it after `bootstrapNativeStorage` and before the first render or write.
 */
export function followStorage(...atoms: Atom<unknown>[]): void {
  onStorageFull(() => {
    queueToast("Úložiště zařízení je plné — poslední změny se nemusely uložit.", {
      duration: 6000,
    });
    addEventListener("beforeunload", (event) => holdsUnstoredState() && event.preventDefault());
  });
  for (const persisted of atoms) appStore.sub(persisted, () => {});
}
