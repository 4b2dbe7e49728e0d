import { useMemo } from "react";
import { placesNotAt } from "../../catalogue/samePlace";
import { useBusy } from "../../state/busy";
import type { MapyPlace } from "../../sync/calls/mapy";
import { distanceMeters, type Point } from "../../utils/geo";
import { poiEmoji, selectionOfFound } from "../foundPlaces";
import { resultPin, usePins } from "../leaflet/pins";
import { type Shown, useResultSearch } from "../search/useResultSearch";
import { useMapPage } from "./mapPage";
import { useInVicinity, usePinTap } from "./placePins";
import type { VisiblePlaces } from "./useVisiblePlaces";

export type SearchResults = ReturnType<typeof useSearchResults>;

const hintMeters = 40;

/** A result at the point of a visible place shows as that place only. */
function useResultPins({ set, items }: Shown, { own, family }: VisiblePlaces): void {
  const { map, config } = useMapPage();
  const pins = useMemo(() => {
    const categories =
      set?.kind === "around" ? config?.categories : set?.kind === "categories" ? set.cats : [];
    return placesNotAt(items, [...own, ...family]).map((place) => ({
      ...resultPin,
      lat: place.lat,
      lng: place.lng,
      content: categories?.find(({ id }) => id === place.categoryId)?.icon || poiEmoji(place),
      tooltip: place.name || set?.name,
      place,
    }));
  }, [set, items, config, own, family]);
  const tap = usePinTap();
  usePins(map, useInVicinity(pins), ({ place }) => tap(selectionOfFound(place)));
}

/** The search results on the map, the search in a new area, and "Vše kolem". */
export function useSearchResults(places: VisiblePlaces) {
  const { map, zoom, config, forgetUserMove } = useMapPage();
  const search = useResultSearch({ map, zoom, config, onShow: forgetUserMove });
  const { items } = search;
  useResultPins(search, places);
  useBusy(search.searching);

  return {
    ...search,

    /** The nearest result, if a tap at this point was likely meant for it. */
    hintAt(point: Point): MapyPlace | undefined {
      const away = (item: MapyPlace) => distanceMeters(item, point);
      return items.filter((item) => away(item) <= hintMeters).sort((a, b) => away(a) - away(b))[0];
    },
  };
}
