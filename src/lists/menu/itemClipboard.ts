import { atom } from "jotai";

/** Names the list whose items were copied; they are read from it when they are pasted. */
export interface ItemClipboard {
  listId: string;
  name: string;
  count: number;
  mode: "copy" | "cut";
  onlyUnchecked: boolean;
}

export const itemClipboardAtom = atom<ItemClipboard | null>(null);
