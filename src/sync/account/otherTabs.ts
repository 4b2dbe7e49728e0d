/*
 * Tabs share the stored data. Before one replaces them with another owner's, the others store what they
 * hold; then they write nothing, and load the new data.
 */

import { removeOidcKeys } from "../../auth/oidcStorage";
import { isNativeApp } from "../../native/platform";
import { freezeAppStorage, isAppStorageFrozen } from "../../state/appStorage";
import { isPreviewMode } from "../../state/previewMode";
import { sandboxOwnerKey } from "../../state/storageKeys";
import { acquireLock } from "../../utils/acquireLock";
import { withDeadline } from "../../utils/deadline";
import { delay } from "../../utils/delay";
import { handOverMs } from "../tabs";

/** Set for a moment, for its storage event. */
const announcementKey = "zelvio_account_switch";

/** Short, as iOS suspends hidden tabs, and a suspended one doesn't answer. */
const longestWaitMs = 500;

/** Far longer than a switch takes. */
const giveUpMs = 4000;

let isReplacing = false;

/** Every tab that may write shares this lock, until one wants to be alone. */
let lock: Promise<() => void> | undefined;

function releaseLock(): void {
  lock?.then((release) => release());
  lock = undefined;
}

function holdLock(mode: LockMode): void {
  releaseLock();
  // Web Locks exist in secure contexts only.
  if (navigator.locks) lock = acquireLock("zelvio_stored_data", undefined, mode);
}

const reloadIn = (ms: number) => setTimeout(() => location.reload(), ms);

function follow({ key, oldValue, newValue }: StorageEvent): void {
  if (key === announcementKey && newValue && !isReplacing && !isAppStorageFrozen()) {
    freezeAppStorage();
    releaseLock();
    // If the other tab fails, this one goes on with the old data.
    reloadIn(giveUpMs);
  }
  if (key === sandboxOwnerKey && oldValue !== null) {
    freezeAppStorage();
    // Or the next page would sign the former owner in again.
    removeOidcKeys();
    // The owner is written first, and the rest has to arrive before the next page reads it.
    reloadIn(handOverMs);
  }
}

/** Called before anything is written. */
export function followAccountSwitches(): void {
  if (isNativeApp() || isPreviewMode()) return;
  addEventListener("storage", follow);
  holdLock("shared");
}

/** Resolves when no other tab writes any more, to the function for a switch that has failed. */
export async function stopOtherTabs(): Promise<() => void> {
  if (isNativeApp()) return () => {};
  isReplacing = true;
  try {
    localStorage.setItem(announcementKey, "1");
    localStorage.removeItem(announcementKey);
  } catch {
    // localStorage is full. The others stop when the owner changes.
  }
  holdLock("exclusive");
  await withDeadline(Promise.resolve(lock), longestWaitMs, "other tabs").catch(() => {});
  // Their last writes may be under way.
  await delay(handOverMs);
  return () => {
    isReplacing = false;
    holdLock("shared");
  };
}
