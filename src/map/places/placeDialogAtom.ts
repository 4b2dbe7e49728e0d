import { atom } from "jotai";
import type { MapPlace } from "../../state/types";

interface PlaceRequest {
  /** Null for a new place, which starts from the draft. */
  placeId: string | null;
  draft?: Pick<MapPlace, "symbol" | "name" | "addr" | "lat" | "lng">;
  /** Gets the new place once it is saved. */
  onCreated?: (place: MapPlace) => void;
  /** Opens on the delete confirmation. */
  confirm?: boolean;
}

export const placeDialogAtom = atom<PlaceRequest | null>(null);
