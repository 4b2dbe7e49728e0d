import { atom } from "jotai";

/** Whom the current access token belongs to; null without a token. */
export const authSubjectAtom = atom<string | null>(null);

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
