import { atom } from "jotai";
import type { ColorValue } from "./types";

// In-memory UI flags and one-way requests shared between features.

export const mapViewModeAtom = atom<"map" | "list">("map");

export const recipeTabAtom = atom<"ingredients" | "steps">("ingredients");

/** Fire times of snoozed reminders in ms, by reminder key. */
export const snoozeFireTimesAtom = atom<Record<string, number>>({});

export interface CalendarCopyTemplate {
  listId: string;
  name: string;
  category: string;
  qty: string;
  notes: string;
  addr: string | null;
  lat: number | null;
  lng: number | null;
  color: ColorValue | null;
  /** "HH:mm", or empty for a task without a time. */
  time: string;
}

/** The task that the calendar places on the days and hours tapped next. */
export const calendarPlacementAtom = atom<CalendarCopyTemplate | null>(null);

/** Whether the start-up splash covers the page, which is mounted under it. */
export const splashShownAtom = atom(true);
