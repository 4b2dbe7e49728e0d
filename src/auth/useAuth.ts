import { useAppState } from "../state/useAppState";
import { pushAvatarPrivacy, setAvatar, updateProfile } from "./profile";
import type { SignOutOptions } from "./signOut";

// The OpenID Connect client stays out of the entry chunk. These three leave the page on success.
const login = async () => (await import("./signIn")).startSignIn("login");
const register = async () => (await import("./signIn")).startSignIn("register");
const logout = async (options?: SignOutOptions) => (await import("./signOut")).signOut(options);

/** Who uses the app, and what they can do with their account. */
export function useAuth() {
  const auth = useAppState((state) => state.auth);
  return { auth, login, register, logout, setAvatar, pushAvatarPrivacy, updateProfile };
}
