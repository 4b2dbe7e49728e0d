import { useEffect, useEffectEvent, useMemo, useRef, useState } from "react";
import { useBusy } from "../../state/busy";
import { showToast } from "../../state/toast";
import type { MapyPlace } from "../../sync/calls/mapy";
import { distanceMeters, type Point } from "../../utils/geo";
import { mapyBrand, poiEmoji, searchFailedText, selectionOfFound } from "../foundPlaces";
import { searchAreaOf } from "../leaflet/camera";
import { resultPin, usePins } from "../leaflet/pins";
import {
  aroundSet,
  categorySet,
  chipsOf,
  type MapResultSet,
  searchFor,
} from "../search/resultSets";
import { useMapPage } from "./mapPage";
import { useInVicinity, usePinTap } from "./placePins";

export type SearchResults = ReturnType<typeof useSearchResults>;

interface Shown {
  set: MapResultSet | null;
  items: MapyPlace[];
}

const hintMeters = 40;

function useResultPins({ set, items }: Shown): void {
  const { map, config } = useMapPage();
  const pins = useMemo(() => {
    const categories =
      set?.kind === "around" ? config?.categories : set?.kind === "categories" ? set.cats : [];
    return items.map((place) => ({
      ...resultPin,
      lat: place.lat,
      lng: place.lng,
      content: categories?.find(({ id }) => id === place.categoryId)?.icon || poiEmoji(place),
      tooltip: place.name || set?.name,
      place,
    }));
  }, [set, items, config]);
  const tap = usePinTap();
  usePins(map, useInVicinity(pins), ({ place }) => tap(selectionOfFound(place)));
}

/** The search results on the map, the search in a new area, and "Vše kolem". */
export function useSearchResults() {
  const { map, zoom, config, forgetUserMove } = useMapPage();
  const [shown, setShown] = useState<Shown>({ set: null, items: [] });
  const [searching, setSearching] = useState(false);
  const { set, items } = shown;
  useResultPins(shown);
  useBusy(searching);

  // An answer counts only while the results that it was asked for are still the shown ones.
  const request = useRef(0);
  useEffect(() => () => void request.current++, []);

  function showResults(next: MapResultSet | null, found: MapyPlace[] = []): void {
    request.current++;
    setSearching(false);
    setShown({ set: next, items: found });
    forgetUserMove();
  }

  async function searchInView(wanted: MapResultSet, emptyText: string): Promise<void> {
    if (!map || searching) return;
    const asked = ++request.current;
    setSearching(true);
    const found = await searchFor(wanted, searchAreaOf(map)).catch(() => null);
    if (asked !== request.current) return;
    setSearching(false);
    if (found) showResults(wanted, found);
    if (!found?.length) showToast(found ? emptyText : searchFailedText);
  }

  const mayAskAround = Boolean(config?.enabled && zoom !== null && zoom >= config.aroundMinZoom);
  const isTooFar = set?.kind === "around" && !mayAskAround;
  const switchAroundOff = useEffectEvent(() => {
    showResults(null);
    showToast("Vše kolem se vyplo — mapa je moc oddálená.");
  });
  useEffect(() => (isTooFar ? switchAroundOff() : undefined), [isTooFar]);

  return {
    set,
    searching,
    mayAskAround,
    showResults,

    searchThisArea: () => set && searchInView(set, "Tady nic není — zkus mapu oddálit."),

    toggleAround(): void {
      if (set?.kind === "around") showResults(null);
      else if (mayAskAround) searchInView(aroundSet, `${mapyBrand} tu nic neznají.`);
      else if (!searching) showToast("Nejdřív mapu přibliž — jinak by toho v ní bylo moc.");
    },

    removeChip(id: string): void {
      const left = set ? chipsOf(set).filter((chip) => chip.id !== id) : [];
      const kept = items.filter((item) => left.some((chip) => chip.id === item.categoryId));
      showResults(left.length ? categorySet(left) : null, kept);
    },

    /** The nearest result, if a tap at this point was likely meant for it. */
    hintAt(point: Point): MapyPlace | undefined {
      const away = (item: MapyPlace) => distanceMeters(item, point);
      return items.filter((item) => away(item) <= hintMeters).sort((a, b) => away(a) - away(b))[0];
    },
  };
}
