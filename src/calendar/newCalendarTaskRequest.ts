import { atom } from "jotai";

/** Each change opens a new task in the calendar. */
export const newCalendarTaskRequestAtom = atom(0);
