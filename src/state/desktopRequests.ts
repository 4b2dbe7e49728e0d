import { atom } from "jotai";

// What pages of the newer desktop design ask of the layers above them. Nothing here outlives the
// page, and whoever answers a request clears it.

export const searchPaletteOpenAtom = atom(false);

/** The basket to edit; without an id a new one. */
export const basketDialogAtom = atom<{ listId: string | null } | null>(null);

export const itemDialogAtom = atom<{ listId: string; itemId: string } | null>(null);

interface QuickAddFocus {
  listId: string;
  /** Time of the request in ms. */
  at: number;
}

/** The page of the list puts the cursor where new items are written. */
export const quickAddFocusAtom = atom<QuickAddFocus | null>(null);

export interface CelebrationRequest {
  title: string;
  text?: string;
  /** Time of the request in ms; tells two celebrations apart. */
  at: number;
}

export const celebrationAtom = atom<CelebrationRequest | null>(null);

/** The open section of the settings. */
export const settingsSectionAtom = atom("predvolby");
