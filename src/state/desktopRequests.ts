import { atom } from "jotai";

// In-memory requests from desktop-v2 pages to its overlays. Whoever handles a request clears it.

export const searchPaletteOpenAtom = atom(false);

/** The basket to edit; without an id a new one. */
export const basketDialogAtom = atom<{ listId: string | null } | null>(null);

export const itemDialogAtom = atom<{ listId: string; itemId: string } | null>(null);

export interface CelebrationRequest {
  title: string;
  text?: string;
  /** Time of the request in ms; tells two celebrations apart. */
  at: number;
}

export const celebrationAtom = atom<CelebrationRequest | null>(null);
