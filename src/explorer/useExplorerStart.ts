/*
 * Switches the explorer on from the interface. It first asks for a position, then has the caller
 * create the list, and finally stores a fresh explorer state. If the position or the list is
 * missing, the stored state stays as it was.
 */
import { useRef, useState } from "react";
import { isNativeApp } from "../native/platform";
import { appStore } from "../state/appState";
import { explorerAlertAtom, explorerAtom } from "../state/explorer";
import { showToast } from "../state/toast";

const permissionDenied = 1;

function failureText(error: unknown): string {
  // The check for an object comes first, since the in operator throws on a plain text or number.
  const isDenied = error instanceof Object && "code" in error && error.code === permissionDenied;
  if (!isDenied) return "Poloha není dostupná — zkontroluj, že máš zapnuté služby polohy";
  const place = isNativeApp() ? "telefonu" : "prohlížeče";
  return `Objevitel potřebuje povolenou polohu — povol ji v nastavení ${place}`;
}

/** Whether a position fix can be had. If not, a toast says why. */
async function findsPosition(): Promise<boolean> {
  if (!isNativeApp() && !navigator.geolocation) {
    showToast("Tohle zařízení neumí zjistit polohu");
    return false;
  }
  // The location module is loaded on demand, and a failed load ends in the same toast as a failed
  // fix.
  try {
    const { getLocation } = await import("../native/location");
    await getLocation();
    return true;
  } catch (error) {
    showToast(failureText(error));
    return false;
  }
}

/** Turns the explorer on. Its list is created only after a first position fix. */
export function useExplorerStart() {
  const [busy, setBusy] = useState(false);
  // The ref changes at once, while state waits for a render, so a quick second tap is stopped
  // here.
  const starting = useRef(false);

  async function start(createList: () => string | undefined, onStarted?: (listId: string) => void) {
    if (starting.current) return;
    starting.current = true;
    setBusy(true);
    const listId = (await findsPosition()) ? createList() : undefined;
    starting.current = false;
    setBusy(false);
    if (!listId) return;
    // Clears the alert of an earlier run before the new explorer state appears.
    appStore.set(explorerAlertAtom, null);
    appStore.set(explorerAtom, {
      listId,
      busy: false,
      paused: false,
      startedAt: Date.now(),
      accumulatedMs: 0,
      collapsed: false,
    });
    showToast("Objevitel zapnut — nech zapnutou polohu");
    onStarted?.(listId);
  }

  return { start, busy };
}
