import { useAppState } from "../state/useAppState";

/** Who uses the app. */
export function useAuth() {
  return { auth: useAppState((state) => state.auth) };
}
