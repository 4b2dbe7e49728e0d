import { atom } from "jotai";

/** True once the stored data are merged with the server's. Without accounts there is no merge. */
export const initialSyncDoneAtom = atom(true);
