import type { AuthState, AuthUser } from "../state/types";
import { initialsOf } from "../utils/initialsOf";
import { cleanText } from "../utils/replyFields";
import type { Claims } from "./oidcStorage";

function authUserFromProfile(profile: Claims): AuthUser {
  const email = cleanText(profile.email) || cleanText(profile.preferred_username);
  const fullName = `${cleanText(profile.given_name)} ${cleanText(profile.family_name)}`.trim();
  const name = fullName || cleanText(profile.name) || email;
  const gender = cleanText(profile.gender).toLowerCase();
  return {
    name,
    email,
    initials: initialsOf(name || "?"),
    sub: profile.sub,
    ...(["male", "female"].includes(gender) && { gender }),
  };
}

export function isLoggedInAs({ mode, user }: AuthState, subject: string | null | undefined) {
  return mode === "logged" && user?.sub === subject;
}

/** A user who is signed in already keeps their record: it may have been edited on this device. */
export function authWithProfile(auth: AuthState, profile: Claims): AuthState {
  if (auth.mode === "preview" || isLoggedInAs(auth, profile.sub)) return auth;
  const stored = auth.user?.sub === profile.sub ? auth.user : null;
  return { mode: "logged", user: { ...stored, ...authUserFromProfile(profile) } };
}

export function authWithoutSession(auth: AuthState): AuthState {
  if (auth.mode === "anon") return { mode: "none", user: null };
  return auth.mode === "logged" ? { ...auth, mode: "none" } : auth;
}
