import { atom } from "jotai";

/** A reference to the source list. Its items are read at paste time. */
export interface ItemClipboard {
  listId: string;
  name: string;
  count: number;
  mode: "copy" | "cut";
  onlyUnchecked: boolean;
}

export const itemClipboardAtom = atom<ItemClipboard | null>(null);
