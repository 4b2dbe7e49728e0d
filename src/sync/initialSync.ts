import { atom } from "jotai";

/** True once the stored data are merged with the server's. Without accounts there is no merge. */
export const initialSyncDoneAtom = atom(true);

/** While that merge waits for the server's data, no change is sent. */
export const serverFetchInFlightAtom = atom(false);

/** While it runs in the Android app, nothing else talks to the server. */
export const syncPausedAtom = atom(false);

/** True once this page load has merged the server's cycle settings; a merge can succeed without them. */
export const cycleSettingsMergedAtom = atom(false);
