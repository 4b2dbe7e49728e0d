import { atom } from "jotai";
import { useEffect } from "react";
import { appStore } from "./appState";

/** How many tasks the user is waiting for. The edge of the window glows while it is above 0. */
export const busyCountAtom = atom(0);

/** Marks a long task as running; call the returned function when it ends. */
export function beginBusy(): () => void {
  let running = true;
  appStore.set(busyCountAtom, (count) => count + 1);
  return () => {
    if (!running) return;
    running = false;
    appStore.set(busyCountAtom, (count) => count - 1);
  };
}

/** Reports the caller busy while the flag is true. */
export function useBusy(busy: boolean): void {
  useEffect(() => (busy ? beginBusy() : undefined), [busy]);
}
