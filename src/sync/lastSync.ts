import { atom } from "jotai";
import { getSandboxOwner } from "../auth/sandboxOwner";

const markKey = "zelvio_last_sync_at";

/** When this page load last synced, in ms. */
export const lastSyncAtAtom = atom<number | null>(null);

/** The last sync of earlier page loads, for the account whose data the device holds. */
export function readLastSyncMark(): number | null {
  try {
    const { owner, at } = JSON.parse(localStorage.getItem(markKey) ?? "{}");
    return owner && owner === getSandboxOwner() && Number.isFinite(at) ? at : null;
  } catch {
    return null;
  }
}

export function writeLastSyncMark(at: number): void {
  try {
    localStorage.setItem(markKey, JSON.stringify({ owner: getSandboxOwner(), at }));
  } catch {
    // The mark is only a hint in the top bar.
  }
}

/** "před 5 min": the time since the last sync, in whole units. */
export function shortRelativeTime(time: number, now = Date.now()): string {
  const minutes = Math.floor((now - time) / 60_000);
  if (minutes < 1) return "právě teď";
  if (minutes < 60) return `před ${minutes} min`;
  const hours = Math.floor(minutes / 60);
  if (hours < 24) return `před ${hours} h`;
  const days = Math.floor(hours / 24);
  return days === 1 ? "včera" : `před ${days} dny`;
}
