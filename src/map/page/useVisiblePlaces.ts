import { useMemo } from "react";
import type { MapPlace } from "../../state/types";
import { useAppState } from "../../state/useAppState";
import { useSettings } from "../../state/useSettings";
import { hasPlaceCoords, type Point } from "../../utils/geo";
import { isOwnPlace } from "../placeRecords";
import { useMapPage } from "./mapPage";
import type { CartMap } from "./useCartMap";

export type LocatedPlace = MapPlace & Point;

export interface VisiblePlaces {
  own: LocatedPlace[];
  family: LocatedPlace[];
}

/** The saved places that this map shows, before the vicinity narrows them. */
export function useVisiblePlaces(
  symbolFilter: readonly string[],
  { showsPlace }: CartMap,
): VisiblePlaces {
  const isCommunity = useMapPage().mode.kind === "community";
  const mapPlaces = useAppState((state) => state.mapPlaces);
  const { familyPlaces } = useSettings().prefs;

  const passing = useMemo(() => {
    if (isCommunity) return [];
    return mapPlaces
      .filter(hasPlaceCoords)
      .filter(({ symbol }) => !symbolFilter.length || symbolFilter.includes(symbol ?? ""));
  }, [isCommunity, mapPlaces, symbolFilter]);

  return {
    own: useMemo(() => passing.filter(isOwnPlace).filter(showsPlace), [passing, showsPlace]),
    family: useMemo(
      () => passing.filter((place) => familyPlaces && !isOwnPlace(place)),
      [passing, familyPlaces],
    ),
  };
}
