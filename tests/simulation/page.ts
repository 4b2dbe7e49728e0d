/** The app without its screens: the bundle that each simulated page load evaluates anew. */

import { signalAuthReady } from "../../src/auth/authReady";
import { accessTokenAtom, authSubjectAtom } from "../../src/auth/session";
import { sweepRemovedItems } from "../../src/lists/removedItems";
import { listTrash } from "../../src/lists/trash/trashKinds";
import { emptyTrash, restoreFromTrash } from "../../src/lists/trash/trashOperations";
import { addNotification } from "../../src/notifications/notificationFeed";
import { appStateAtom, appStore } from "../../src/state/appState";
import { followStorage } from "../../src/state/followStorage";
import { networkAtom } from "../../src/state/network";
import { watchAccountSandbox } from "../../src/sync/account/accountSwitch";
import { watchStartupSync } from "../../src/sync/account/startupSync";
import { watchAnonUpload } from "../../src/sync/account/uploadAnonState";
import { watchServerIds } from "../../src/sync/flush/serverIds";
import { startSyncLoop } from "../../src/sync/flush/syncLoop";
import { watchHub } from "../../src/sync/hub/hubConnection";
import { listHubHandlers } from "../../src/sync/hub/listHubHandlers";
import { clientToServerAtom, syncQueueAtom } from "../../src/sync/pendingChanges";
import { resync, serveRefreshRequests } from "../../src/sync/resync";

export { listOperations } from "../../src/lists/listOperations";
export { holdsOwnData } from "../../src/sync/account/accountReady";
export { leaveToAnonSandbox } from "../../src/sync/account/sandbox";
export { readQueue } from "../../src/sync/pendingChanges";
export { refreshFromServer, refreshList } from "../../src/sync/refresh";

export const state = () => appStore.get(appStateAtom);
export const restoreList = (id: string) => restoreFromTrash(listTrash, id);
export const emptyListTrash = () => emptyTrash(listTrash);

export function setOnline(connected: boolean): void {
  appStore.set(networkAtom, { connected, connectionType: "unknown" });
}

/** What the session keeper does. A token is its user's subject. */
export function signIn(sub: string): void {
  appStore.set(accessTokenAtom, sub);
  appStore.set(authSubjectAtom, sub);
  if (state().auth.user?.sub === sub) return;
  appStore.set(appStateAtom, { ...state(), auth: { mode: "logged", user: { sub } } });
}

/** The root hooks, in their order. */
export function start(sub: string): void {
  followStorage(appStateAtom, syncQueueAtom, clientToServerAtom);
  signIn(sub);
  signalAuthReady();
  sweepRemovedItems();
  watchAccountSandbox();
  watchAnonUpload();
  watchStartupSync({ isPending: () => false, events: [] });
  watchServerIds();
  startSyncLoop();
  serveRefreshRequests();
  watchHub(listHubHandlers(addNotification), resync);
}
