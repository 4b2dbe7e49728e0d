import type { Atom } from "jotai";
import { appStore } from "./appState";
import { onStorageFull } from "./storedText";
import { queueToast } from "./toast";

/**
 * Mounts persisted atoms for good, so that they re-read storage and stay in sync with other tabs.
 * Call it after `bootstrapNativeStorage` and before the first render or write.
 */
export function followStorage(...atoms: Atom<unknown>[]): void {
  onStorageFull(() =>
    queueToast("Úložiště zařízení je plné — poslední změny se nemusely uložit.", {
      duration: 6000,
    }),
  );
  for (const persisted of atoms) appStore.sub(persisted, () => {});
}
