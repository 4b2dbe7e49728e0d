import { atom } from "jotai";
import type { ReactNode } from "react";
import type { ColorValue } from "./types";

// In-memory UI flags and one-way requests shared between features.

export const searchOpenAtom = atom(false);

export interface PageHeader {
  title: ReactNode;
  subtitle?: ReactNode;
  onBack?: () => void;
  action?: () => void;
  actionLabel?: string;
  actionIcon?: ReactNode;
  extra?: ReactNode;
}

/** What each page shows in the top bar, by the path of its route. */
export const pageHeadersAtom = atom<Record<string, PageHeader>>({});

export const whatsHereOpenAtom = atom(false);
export const mapViewModeAtom = atom<"map" | "list">("map");

export const recipeTabAtom = atom<"ingredients" | "steps">("ingredients");

interface OpenItemDetail {
  listId: string;
  itemId: string | null;
  /** True for an item that doesn't exist yet. */
  create: boolean;
}

export const openItemDetailAtom = atom<OpenItemDetail | null>(null);

/** Each change asks the open item detail to close itself. */
export const itemDetailBackAtom = atom(0);

export const avatarCameraOpenAtom = atom(false);

/** The photo in the avatar editor, as a data URL. */
export const avatarPhotoEditAtom = atom<{ src: string } | null>(null);

/** Fire times of snoozed reminders in ms, by reminder key. */
export const snoozeFireTimesAtom = atom<Record<string, number>>({});

interface RevealItem {
  listId: string;
  itemId: string;
  /** Tells two requests for the same item apart. */
  at: number;
}

/** An item to scroll into view; the board that shows its list clears the request. */
export const revealItemAtom = atom<RevealItem | null>(null);

/** Each change opens a new task in the calendar. */
export const newCalendarTaskRequestAtom = atom(0);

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

/** While a mandatory update is offered, Back does nothing. */
export const mandatoryUpdateAtom = atom(false);
