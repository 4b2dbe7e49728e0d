import { useSyncExternalStore } from "react";

/** Where the identity server sends the browser back after signing in and after a silent renewal. */
const authCallbackPaths = ["/authentication/callback", "/authentication/silent-callback"];

export function isAuthCallbackPath(): boolean {
  return authCallbackPaths.some((path) => location.pathname.startsWith(path));
}

function subscribe(onChange: () => void): () => void {
  addEventListener("popstate", onChange);
  return () => removeEventListener("popstate", onChange);
}

/** The sign-in client dispatches a history event when it has left the path. */
export function useIsAuthCallbackPath(): boolean {
  return useSyncExternalStore(subscribe, isAuthCallbackPath);
}
