import { atom } from "jotai";

/** While a mandatory update is offered, Back does nothing. */
export const mandatoryUpdateAtom = atom(false);
