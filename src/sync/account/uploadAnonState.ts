import { getSandboxOwner } from "../../auth/sandboxOwner";
import { appStateAtom, appStore, currentState } from "../../state/appState";
import { withoutDemoLists } from "../../state/demoLists";
import { isUntouchedSeed } from "../../state/seededStores";
import { queueOps, readQueue } from "../pendingChanges";
import { missingCreates } from "../uploads";
import { watchAccount } from "./watchAccount";

/**
 * The upload goes through the queue like any other change: it survives a restart, goes on where it
 * failed, and edits made meanwhile wait for their records. The start-up merge flushes it first.
 */
function uploadAnonState(): void {
  const current = currentState();
  const { mode, user } = current.auth;
  if (mode !== "logged" || current.migrationDone || user?.sub !== getSandboxOwner()) return;
  const state = withoutDemoLists(current);
  // Sample shops alone wait for the first merge, which sees whether the account has shops already.
  const stores = state.stores.every(isUntouchedSeed) ? [] : state.stores;
  queueOps(missingCreates({ ...state, stores }, readQueue()));
  appStore.set(appStateAtom, { ...state, migrationDone: true });
}

/** Uploads, once, what was made before the registration. Returns the function that stops it. */
export const watchAnonUpload = () => watchAccount(uploadAnonState);
