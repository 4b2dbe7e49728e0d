import { atom } from "jotai";

interface OpenItemDetail {
  listId: string;
  itemId: string | null;
  /** True for an item that doesn't exist yet. */
  create: boolean;
}

export const openItemDetailAtom = atom<OpenItemDetail | null>(null);

/** Each change asks the open item detail to close itself. */
export const itemDetailBackAtom = atom(0);
