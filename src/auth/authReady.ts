import { atom } from "jotai";
import { appStore } from "../state/appState";

const authReadyTimeoutMs = 10_000;

/** True from the moment when it is known whether somebody is signed in. */
export const authReadyAtom = atom(false);

let waiting: Promise<void> | undefined;

export function signalAuthReady(): void {
  appStore.set(authReadyAtom, true);
}

/** Ends with the signal, and at the latest ten seconds after the first caller began to wait. */
export function waitForAuthReady(): Promise<void> {
  waiting ??= new Promise((resolve) => {
    appStore.sub(authReadyAtom, resolve);
    setTimeout(resolve, authReadyTimeoutMs);
    if (appStore.get(authReadyAtom)) resolve();
  });
  return waiting;
}
