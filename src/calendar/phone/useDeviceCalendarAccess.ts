import { isNativeApp } from "../../native/platform";
import { useAppState } from "../../state/useAppState";

/** `allowed`: the phone's calendars are used directly. `remote`: through the server's copy. */
export function useDeviceCalendarAccess() {
  const signedIn = useAppState((state) => state.auth.mode === "logged");
  return { signedIn, allowed: signedIn && isNativeApp(), remote: signedIn && !isNativeApp() };
}
