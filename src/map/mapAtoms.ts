import { atom } from "jotai";

export const mapSearchOpenAtom = atom(false);

/** A circle on the map that limits which places are shown. */
export interface VicinityFilter {
  lat: number;
  lng: number;
  km: number;
  /** False while the user is still choosing the radius. */
  applied: boolean;
  viewMode?: "map";
}

export const vicinityAtom = atom<VicinityFilter | null>(null);
