import { atom } from "jotai";
import { appStore } from "../../state/appState";

/** Counts the changes of phone calendars and their settings. Views reload when it changes. */
export const deviceCalendarRevisionAtom = atom(0);

export function raiseRevision(): void {
  appStore.set(deviceCalendarRevisionAtom, (revision) => revision + 1);
}
