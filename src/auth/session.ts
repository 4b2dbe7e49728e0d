import { atom } from "jotai";
import { isNativeApp } from "../native/platform";
import { appStore } from "../state/appState";

export const accessTokenAtom = atom<string | null>(null);

/** Whom the current access token belongs to; null without a token. */
export const authSubjectAtom = atom<string | null>(null);

/** The current access token for code outside the screens. */
export const accessTokenHolder = {
  getAccessToken: () => appStore.get(accessTokenAtom),
  setAccessToken: (token: string | null) => appStore.set(accessTokenAtom, token),
};

/** Where a signed-in user's session is kept: in an app for good, in a browser for this tab. */
const sessionKey = "oidc.default";

/** Goes on with the session of the last page load, if its token is still good. */
export function resumeSession(now = Date.now()): void {
  try {
    const storage = isNativeApp() ? localStorage : sessionStorage;
    const { tokens } = JSON.parse(storage.getItem(sessionKey) ?? "{}");
    if (!tokens?.accessToken || !(tokens.expiresAt * 1000 > now)) return;
    accessTokenHolder.setAccessToken(tokens.accessToken);
    appStore.set(authSubjectAtom, tokens.accessTokenPayload?.sub ?? null);
  } catch (error) {
    console.warn("[session] resume failed", error);
  }
}

const verifiedKey = "zelvio_session_verified";
const verifiedMs = 24 * 60 * 60 * 1000;

/** Whether this user's session was good within the last day. */
export function isSessionVerified(subject: string | null | undefined, now = Date.now()): boolean {
  if (!subject) return false;
  try {
    const { sub, at } = JSON.parse(localStorage.getItem(verifiedKey) ?? "{}");
    return sub === subject && now - at >= 0 && now - at < verifiedMs;
  } catch {
    return false;
  }
}
