/*
 * Tabs share the stored data. Before one replaces them with another owner's, the others store what they
 * hold; then they write nothing, and load the new data.
 */

import { removeOidcKeys } from "../../auth/oidcStorage";
import { isNativeApp } from "../../native/platform";
import { freezeAppStorage, isAppStorageFrozen } from "../../state/appStorage";
import { delay } from "../../utils/delay";
import { handOverMs } from "../tabs";

/** All tabs share this lock. The one that replaces the data steals it, which tells the others. */
const lockName = "zelvio_stored_data";

/** Called before anything is written. */
export function followAccountSwitches(): void {
  // Web Locks exist in secure contexts only, and so does signing in.
  if (isNativeApp() || !navigator.locks) return;
  const untilStolen = () => new Promise(() => {});
  navigator.locks.request(lockName, { mode: "shared" }, untilStolen).catch(() => {
    // Frozen already, this tab is the one that replaces the data.
    if (!isAppStorageFrozen()) void loadNewData();
  });
}

async function loadNewData(): Promise<void> {
  freezeAppStorage();
  // Granted once the data are replaced, which have to arrive before the next page reads them.
  await navigator.locks
    .request(lockName, { mode: "shared" }, () => delay(handOverMs))
    .catch(() => {});
  // Or the next page would sign the former owner in again.
  removeOidcKeys();
  location.reload();
}

/** Replaces the stored data while no other tab writes. This one has been frozen before. */
export async function withoutOtherTabs(replace: () => Promise<void>): Promise<void> {
  if (isNativeApp()) return replace();
  const replaceLater = async () => {
    // The others' last writes may be under way.
    await delay(handOverMs);
    await replace();
  };
  if (!navigator.locks) return replaceLater();
  // If it fails, this tab goes on.
  await navigator.locks
    .request(lockName, { steal: true }, replaceLater)
    .finally(followAccountSwitches);
}
