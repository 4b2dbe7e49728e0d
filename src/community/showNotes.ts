import { atom } from "jotai";

export const communityShowNotesAtom = atom(true);
