import { defaultAppState } from "../../state/defaultAppState";
import type { AppState, AuthState } from "../../state/types";
import { mergeServerState } from "../merge/mergeServerState";
import type { ServerSnapshot } from "../snapshot";
import { withFirstMerge } from "./firstMerge";

export const signedOut: AuthState = { mode: "none", user: null };

/** The new sign-in state. Of the same user it keeps what only the device knew, such as the avatar. */
export function carryAuthUser(
  stored: AuthState | null | undefined,
  auth: AuthState | null | undefined,
): AuthState {
  if (!auth) return signedOut;
  const isSameUser = stored?.user && auth.user && stored.user.sub === auth.user.sub;
  return isSameUser ? { ...auth, user: { ...stored.user, ...auth.user } } : auth;
}

/** The tree of an account that is new on this device. The start-up merge brings what failed to load. */
export function freshStateFromSnapshot(
  auth: AuthState | null | undefined,
  snapshot?: ServerSnapshot | null,
): AppState {
  const state: AppState = {
    ...defaultAppState,
    stores: [],
    auth: auth ?? signedOut,
    budget: snapshot?.budget ?? defaultAppState.budget,
    migrationDone: true,
    storesSeedPending: true,
  };
  if (!snapshot) return state;
  const merged = withFirstMerge(mergeServerState(state, snapshot), snapshot, []);
  return { ...merged, serverMergedKey: undefined };
}
