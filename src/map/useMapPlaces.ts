import { currentState } from "../state/appState";
import { useAppState } from "../state/useAppState";
import { applyChange } from "../sync/pendingChanges";
import {
  addPlace,
  type MapPlacePatch,
  movePlace,
  type NewMapPlace,
  type PlaceMove,
  removePlace,
  togglePlace,
  updatePlace,
} from "./placeRecords";

export const mapPlaceOperations = {
  addMapPlace(fields: NewMapPlace): string {
    const change = addPlace(currentState(), fields);
    applyChange(change);
    return change.id;
  },
  updateMapPlace: (id: string, patch: MapPlacePatch) =>
    applyChange(updatePlace(currentState(), id, patch)),
  removeMapPlace: (id: string) =>
    applyChange(removePlace(currentState(), id, new Date().toISOString())),
  toggleMapPlace: (id: string) => applyChange(togglePlace(currentState(), id)),
  moveMapPlace: (id: string, to: PlaceMove = {}) => applyChange(movePlace(currentState(), id, to)),
};

/** The user's places and those shared with them, in stored order. */
export function useMapPlaces() {
  const mapPlaces = useAppState((tree) => tree.mapPlaces);
  return { mapPlaces, ...mapPlaceOperations };
}
