import { atom } from "jotai";

export const whatsHereOpenAtom = atom(false);
