import type { Atom } from "jotai";
import { appStore } from "./appState";
import { onStorageFull } from "./storedText";
import { showToast } from "./toast";

/**
 * Reads persisted atoms again and keeps them in step with the other tabs while the page lives. Call
 * it when the phone's copy has been compared and before anything is drawn or changed.
 */
export function followStorage(...atoms: Atom<unknown>[]): void {
  onStorageFull(() =>
    showToast("Úložiště zařízení je plné — poslední změny se nemusely uložit.", { duration: 6000 }),
  );
  for (const persisted of atoms) appStore.sub(persisted, () => {});
}
