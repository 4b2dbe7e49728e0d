import type { AuthState, AuthUser } from "../state/types";
import { initialsOf } from "../utils/initialsOf";
import type { Claims } from "./oidcStorage";

const text = (claim: unknown) => (typeof claim === "string" ? claim.trim() : "");

function authUserFromProfile(profile: Claims): AuthUser {
  const email = text(profile.email) || text(profile.preferred_username);
  const fullName = `${text(profile.given_name)} ${text(profile.family_name)}`.trim();
  const name = fullName || text(profile.name) || email;
  const gender = text(profile.gender).toLowerCase();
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
