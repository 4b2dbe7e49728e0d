import { getSandboxOwner } from "../../auth/sandboxOwner";
import { accessTokenAtom, authSubjectAtom } from "../../auth/session";
import { appStore, currentState } from "../../state/appState";
import { isAppStorageFrozen } from "../../state/appStorage";
import { networkAtom } from "../../state/network";

/** Whether the data on the device are the signed-in user's, and not about to be exchanged. */
export function holdsOwnData(): boolean {
  const { mode, user } = currentState().auth;
  const owner = getSandboxOwner();
  return mode === "logged" && (!owner || owner === user?.sub) && !isAppStorageFrozen();
}

/**
 * Whether the user, the token and the data belong to one account. Asked before every flush, merge
 * and hub change: between a sign-in and the switch of the data they don't.
 */
export function isAccountReady(): boolean {
  const subject = appStore.get(authSubjectAtom);
  const isOwnToken = !subject || subject === currentState().auth.user?.sub;
  return Boolean(appStore.get(accessTokenAtom)) && isOwnToken && holdsOwnData();
}

export function canReachAccount(): boolean {
  return appStore.get(networkAtom).connected && isAccountReady();
}
