import { latLngBounds } from "leaflet";
import { useMemo } from "react";
import { mapSymbolColor, mapSymbolEmoji } from "../../catalogue/mapSymbols";
import { placesNotAt } from "../../catalogue/samePlace";
import { useMapSymbols } from "../../catalogue/useMapSymbols";
import type { MapSymbol } from "../../state/types";
import { useAppState } from "../../state/useAppState";
import { useSettings } from "../../state/useSettings";
import { isPoint, type Point } from "../../utils/geo";
import { clusterPlaces, clusterRing, symbolTally } from "../leaflet/clusters";
import { type Pin, selectionPin, symbolPin, usePins } from "../leaflet/pins";
import { type MapSelection, selectionOfPlace } from "../selection";
import { filterToVicinity, formatPlaceCount } from "../vicinity";
import { useMapPage } from "./mapPage";
import type { CartMap } from "./useCartMap";
import type { LocatedPlace, VisiblePlaces } from "./useVisiblePlaces";

/** From here on nothing is grouped: places a few meters apart would never part. */
const ungroupedZoom = 18;

/** Keeps its identity while the user is still choosing the radius, so pins aren't rebuilt. */
export function useInVicinity<Place extends Point>(places: readonly Place[]): readonly Place[] {
  const { vicinity } = useMapPage();
  const applied = vicinity?.applied ? vicinity : null;
  return useMemo(() => filterToVicinity(places, applied), [places, applied]);
}

/** Picks the place of a tapped pin and pans to it. */
export function usePinTap() {
  const { pickPlace, moveMapQuietly } = useMapPage();
  return (place: MapSelection, { marker = false } = {}) => {
    pickPlace(place, { marker });
    moveMapQuietly((map) => map.panTo([place.lat, place.lng]));
  };
}

type PlacesPin = Pin & { places: LocatedPlace[] };

function placePin(place: LocatedPlace, symbols: readonly MapSymbol[]): PlacesPin {
  const { name, sharedBy, symbol, lat, lng } = place;
  return {
    ...symbolPin,
    ...(sharedBy && { className: `${symbolPin.className} is-family` }),
    lat,
    lng,
    content: mapSymbolEmoji(symbol, symbols),
    color: mapSymbolColor(symbol, symbols),
    tooltip: sharedBy ? `${name} · ${sharedBy}` : (name ?? ""),
    zIndex: sharedBy ? 350 : 400,
    places: [place],
  };
}

function clusterPin(places: LocatedPlace[], at: Point, symbols: readonly MapSymbol[]): PlacesPin {
  const isFamily = places[0]?.sharedBy;
  const tally = symbolTally(places, symbols);
  return {
    className: isFamily ? "map-cluster-pin is-family" : "map-cluster-pin",
    size: 46,
    lat: at.lat,
    lng: at.lng,
    content: {
      key: tally.map(({ color, count }) => `${color} ${count}`).join(),
      build: () => clusterRing(places, symbols),
    },
    tooltip: tally.map(({ emoji, count }) => `${emoji} ${count}`).join(" · "),
    label: formatPlaceCount(places.length),
    zIndex: isFamily ? 450 : 500,
    places,
  };
}

function useSavedPlacePins(places: readonly LocatedPlace[]): void {
  const { map, zoom, moveMapQuietly } = useMapPage();
  const { symbols } = useMapSymbols();
  const isGrouping = useSettings().prefs.mapSymbolMode === "group";
  const groupZoom = isGrouping && zoom !== null && zoom < ungroupedZoom ? zoom : null;
  const pins = useMemo(() => {
    if (!map) return [];
    if (groupZoom === null) return places.map((place) => placePin(place, symbols));
    return clusterPlaces(map, places, groupZoom).map((group) =>
      group.places.length > 1
        ? clusterPin(group.places, group.latlng, symbols)
        : placePin(group.places[0]!, symbols),
    );
  }, [map, groupZoom, places, symbols]);

  const tap = usePinTap();
  usePins(map, pins, ({ places: members }) => {
    if (members.length === 1) return tap(selectionOfPlace(members[0]!));
    const bounds = latLngBounds(members.map(({ lat, lng }) => [lat, lng]));
    moveMapQuietly((view) => {
      const maxZoom = Math.min(view.getZoom() + 3, ungroupedZoom);
      view.fitBounds(bounds, { padding: [64, 64], maxZoom });
    });
  });
}

/** Under a place's pin, the dot of a shop would stick out. */
function useShopPins({ own, family }: VisiblePlaces): void {
  const { map, mode } = useMapPage();
  const stores = useAppState((state) => state.stores);
  const pins = useMemo(() => {
    const shops = mode.kind === "community" ? [] : stores.filter(isPoint);
    return placesNotAt(shops, [...own, ...family]).map((shop) => {
      const { id, name, addr, lat, lng, color } = shop;
      const place = { name, address: addr ?? "", lat, lng, type: "store", existingId: id };
      return {
        className: "map-shop-pin",
        dot: true,
        size: 16,
        lat,
        lng,
        color,
        tooltip: name,
        place,
      };
    });
  }, [stores, mode, own, family]);
  const tap = usePinTap();
  usePins(map, useInVicinity(pins), ({ place }) => tap(place, { marker: true }));
}

/** An item at the point of a visible place shows as that place only. */
function useItemPins({ locatedItems }: CartMap, own: readonly LocatedPlace[]): void {
  const pins = useMemo(
    () =>
      placesNotAt(locatedItems, own).map(({ name, addr, lat, lng, source, checked }) => ({
        className: `map-item-pin${source === "explorer" ? " is-explorer" : ""}${checked ? " is-checked" : ""}`,
        size: 34,
        lat,
        lng,
        content: source === "explorer" ? "🧭" : "🧺",
        tooltip: name,
        zIndex: 500,
        place: { name, address: addr ?? "", lat, lng, type: "item" },
      })),
    [locatedItems, own],
  );
  const tap = usePinTap();
  usePins(useMapPage().map, useInVicinity(pins), ({ place }) => tap(place));
}

function useSelectionMarker(): void {
  const { map, selection, hasMarker } = useMapPage();
  const { lat, lng } = (hasMarker && selection) || {};
  const pins = useMemo(() => [{ ...selectionPin, lat, lng }].filter(isPoint), [lat, lng]);
  usePins(map, pins);
}

/** Own and family places, shops, the list's items, and the marker of the selected point. */
export function usePlacePins(places: VisiblePlaces, cart: CartMap): void {
  const { own, family } = places;
  useShopPins(places);
  useSavedPlacePins(useInVicinity(own));
  useSavedPlacePins(useInVicinity(family));
  useItemPins(cart, own);
  useSelectionMarker();
}
