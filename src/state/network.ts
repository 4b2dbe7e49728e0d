import { atom } from "jotai";
import { browserNetworkStatus } from "../native/network";

/** Kept by `useNetwork`, which the shell calls in every layout. */
export const networkAtom = atom(browserNetworkStatus());
