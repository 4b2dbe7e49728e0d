import { atom } from "jotai";
import { browserNetworkStatus } from "../native/network";

/** Updated by `useNetwork`, which the shell calls in every layout. */
export const networkAtom = atom(browserNetworkStatus());
