import { atom } from "jotai";

/** One item that the server read from a dictation. */
export interface ParsedCartItem {
  name: string;
  quantity?: number | string | null;
  unit?: string | null;
  price?: number | null;
  category?: string | null;
  /** The dish that needs this ingredient. */
  dish?: string | null;
}

export interface ParsedDish {
  dish: string;
  servings: number;
  fromSaved?: boolean;
  ingredients: ParsedCartItem[];
}

/** A place that was read from speech or a document and found on the map. */
export interface ResolvedMapPlace {
  key: string;
  name: string;
  query: string;
  symbol: string;
  lat: number;
  lng: number;
  address: string;
  label: string;
}

/** Items and dishes that wait for the user's confirmation. */
export const itemsPreviewAtom = atom<{ items: ParsedCartItem[]; recipes: ParsedDish[] } | null>(
  null,
);

/** Places that wait for the user's confirmation. */
export const placesPreviewAtom = atom<{ places: ResolvedMapPlace[] } | null>(null);

export const hasDictationPreviewAtom = atom((get) =>
  Boolean(get(itemsPreviewAtom) ?? get(placesPreviewAtom)),
);
