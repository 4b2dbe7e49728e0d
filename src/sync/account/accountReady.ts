import { getSandboxOwner, isSandboxOwner } from "../../auth/sandboxOwner";
import { accessTokenAtom, authSubjectAtom } from "../../auth/session";
import { appStore, currentState } from "../../state/appState";
import { isAppStorageFrozen } from "../../state/appStorage";
import { networkAtom } from "../../state/network";
import { isPreviewMode } from "../../state/previewMode";
import type { AuthState } from "../../state/types";

/** Whether the data on the device are the signed-in user's, and not about to be exchanged. */
export function holdsOwnData(): boolean {
  const { mode, user } = currentState().auth;
  const isOwn = isSandboxOwner(getSandboxOwner(), user?.sub);
  return mode === "logged" && isOwn && !isAppStorageFrozen();
}

/** Whether the page has a token, and it is the signed-in user's. */
export function hasOwnToken(): boolean {
  const subject = appStore.get(authSubjectAtom);
  const isOwn = !subject || subject === currentState().auth.user?.sub;
  return Boolean(appStore.get(accessTokenAtom)) && isOwn;
}

/**
 * Whether the user, the token and the data belong to one account. Asked before every flush, merge
 * and hub change: between a sign-in and the switch of the data they don't.
 */
export function isAccountReady(): boolean {
  return hasOwnToken() && holdsOwnData();
}

export function authIdentityKey({ mode, user }: AuthState): string {
  return `${mode}:${user?.sub ?? user?.email ?? ""}`;
}

export function canReachAccount(): boolean {
  return appStore.get(networkAtom).connected && isAccountReady();
}

/** Whether a start can show the stored data at once: it waits for no merge and no change of account. */
export function isStartSettled(): boolean {
  const { auth, serverMergedKey } = currentState();
  if (isPreviewMode()) return false;
  if (auth.mode !== "logged") return !appStore.get(accessTokenAtom);
  return isAccountReady() && serverMergedKey === authIdentityKey(auth);
}
