import type { Atom } from "jotai";
import { appStore } from "./appState";
import { holdsUnstoredState } from "./appStorage";
import { onStorageFull } from "./storedText";
import { queueToast } from "./toast";

/**
 * Mounts persisted atoms for good, so that they re-read storage and stay in sync with other tabs.
 * Call it after `bootstrapNativeStorage` and before the first render or write. If localStorage is
 * full, `makeRoom` shortens the tree, or returns false when it can't.
 */
export function followStorage(makeRoom: () => boolean, ...atoms: Atom<unknown>[]): void {
  const handleFull = () => {
    if (makeRoom()) return onStorageFull(handleSoon);
    queueToast("Úložiště zařízení je plné — poslední změny se nemusely uložit.", {
      duration: 6000,
    });
    addEventListener("beforeunload", (event) => holdsUnstoredState() && event.preventDefault());
  };
  // The write that has failed is still under way.
  const handleSoon = () => void setTimeout(handleFull);
  onStorageFull(handleSoon);
  for (const persisted of atoms) appStore.sub(persisted, () => {});
}
