/*
 * Builds the sentences shown with the event editor, one line for its current state and one for a
 * failed action. New and existing events take separate paths. Each path lists its possible hints,
 * and a condition that doesn't hold leaves a falsy value, filtered out before the rest are joined.
 */
import type { PhoneCalendar } from "./calendars";
import type { DeviceEventRef } from "./deviceEntries";

interface SheetState {
  /** Missing for a new event. */
  event: DeviceEventRef | undefined;
  /**
   * True when changes reach the phone's calendar through the server instead of being written
   * straight into it.
   */
  isRemote: boolean;
  /** Null until they have loaded. */
  calendars: readonly PhoneCalendar[] | null;
  calendarId: string;
}

function newEventHints({ isRemote, calendars, calendarId }: SheetState) {
  // No hint while loading: an empty list means something else, that there is no calendar to write
  // to, and has its own text.
  if (!calendars) return [];
  if (!calendars.length) {
    return [
      isRemote
        ? "Na počítači není kalendář z telefonu, do kterého jde zapisovat. Zapneš ho v telefonu v Nastavení → Kalendáře z telefonu."
        : "V telefonu není kalendář, do kterého jde zapisovat.",
    ];
  }
  return [
    calendars.some(({ id, isVisible }) => id === calendarId && !isVisible) &&
      "Kalendář je v Nastavení → Kalendáře z telefonu vypnutý, v Zelvio ji neuvidíš.",
    isRemote && "Událost se zapíše do kalendáře v telefonu, až v něm otevřeš Zelvio.",
  ];
}

function existingEventHints(event: DeviceEventRef, isRemote: boolean) {
  // Checked first, since an event that the phone hasn't written yet can't be edited whatever its
  // calendar allows.
  if (event.created) {
    return ["Nová událost čeká na zápis v telefonu. Upravit ji půjde, až v něm otevřeš Zelvio."];
  }
  const pending = event.pending && "Předchozí úprava ještě čeká na zápis v telefonu.";
  // In a read-only calendar the hints on where an edit goes don't apply, but a change that already
  // waits is still mentioned.
  if (!event.writable) return ["Tento kalendář telefon nedovoluje upravovat.", pending];
  return [
    isRemote
      ? "Změna se zapíše do kalendáře v telefonu, až v něm otevřeš Zelvio."
      : "Změna se uloží do kalendáře v telefonu.",
    event.descriptionTruncated && "Poznámka je dlouhá, upravíš ji v telefonu.",
    pending,
  ];
}

/** The line under the editor's fields: where the change goes, or why none can be made. */
export function eventHint(state: SheetState): string {
  const { event, isRemote } = state;
  const hints = event ? existingEventHints(event, isRemote) : newEventHints(state);
  return hints.filter(Boolean).join(" ");
}

export function eventFailureText(isRemote: boolean): string {
  return isRemote
    ? "Úpravu se nepodařilo odeslat. Zkus to znovu."
    : "Kalendář telefonu se nepodařilo načíst ani uložit. Zkus to znovu.";
}
