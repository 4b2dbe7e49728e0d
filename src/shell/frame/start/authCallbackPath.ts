import { useSyncExternalStore } from "react";
import { authCallbackPaths } from "../../../auth/oidcSettings";

export function isAuthCallbackPath(): boolean {
  return authCallbackPaths.some((path) => location.pathname.startsWith(path));
}

function subscribe(onChange: () => void): () => void {
  addEventListener("popstate", onChange);
  return () => removeEventListener("popstate", onChange);
}

/** The sign-in callback dispatches "popstate" once it has replaced the URL. */
export function useIsAuthCallbackPath(): boolean {
  return useSyncExternalStore(subscribe, isAuthCallbackPath);
}
