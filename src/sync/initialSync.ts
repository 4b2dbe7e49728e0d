import { atom } from "jotai";

/** True once the splash may go. Only a device's first merge holds it; a later one may still be running. */
export const initialSyncDoneAtom = atom(false);

/**
 * True once the start-up merge has ended, has failed or can't run now. Until then somebody else may have
 * ticked what is open on this device.
 */
export const startupMergeEndedAtom = atom(false);

/** When this page load has last merged the account; 0 before it has. */
export const mergedAtAtom = atom(0);

/** While a merge waits for the server's data, no change is sent. */
export const serverFetchInFlightAtom = atom(false);

/** True during the start-up merge in the Android app; no other flush or refresh starts. */
export const syncPausedAtom = atom(false);
