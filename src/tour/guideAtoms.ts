import { atom } from "jotai";
import { appStateAtom } from "../state/appState";
import { guideFlags } from "../state/types";
import { guideFlagsSetTo } from "./guideFlags";

/** True opens the tour on demand; closing the tour clears it. */
export const guideOpenAtom = atom(false);

export const guidesCompletedAtom = atom(
  (get) => guideFlags.every((flag) => get(appStateAtom)[flag] === true),
  (_get, set, completed: boolean) =>
    set(appStateAtom, (state) => ({ ...state, ...guideFlagsSetTo(completed) })),
);
