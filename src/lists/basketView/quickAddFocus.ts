import { atom } from "jotai";

interface QuickAddFocus {
  listId: string;
  /** Time of the request in ms. */
  at: number;
}

/** Asks the list's page to focus its quick-add input. */
export const quickAddFocusAtom = atom<QuickAddFocus | null>(null);
