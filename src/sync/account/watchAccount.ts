import { subscribeSandboxOwner } from "../../auth/sandboxOwner";
import { accessTokenAtom, authSubjectAtom } from "../../auth/session";
import { appStateAtom, appStore } from "../../state/appState";
import { networkAtom } from "../../state/network";
import { watchValue } from "../watchValue";

const retryMs = 30_000;

/**
 * Calls back at once, whenever the account may have become ready, and every 30 s, as nothing tells when
 * to try again what has failed. Returns the function that stops it.
 */
export function watchAccount(check: () => void): () => void {
  const stops = [
    watchValue((get) => get(appStateAtom).auth, check),
    watchValue((get) => get(appStateAtom).migrationDone, check),
    watchValue((get) => get(networkAtom).connected, check),
    appStore.sub(accessTokenAtom, check),
    appStore.sub(authSubjectAtom, check),
    subscribeSandboxOwner(check),
  ];
  const retry = setInterval(check, retryMs);
  check();
  return () => {
    clearInterval(retry);
    for (const stop of stops) stop();
  };
}
