import type { Map as LeafletMap } from "leaflet";
import { useMemo } from "react";
import { placesNotAt } from "../../catalogue/samePlace";
import type { ListItem, MapPlace } from "../../state/types";
import type { MapyConfig, MapyPlace } from "../../sync/calls/mapy";
import { hasPlaceCoords, type Point } from "../../utils/geo";
import { placeDisplayName, poiEmoji } from "../foundPlaces";
import { type Pin, resultPin, usePins } from "../leaflet/pins";
import { textElement } from "../leaflet/safeContent";
import type { ListedPlace } from "./placeList";
import "./pins.css";

type MaybeMap = LeafletMap | null;

const unsavedColor = "#5E6AD2";
export const ownDot = { className: "map-me-pin desk-me-pin", size: 14, zIndex: 600 };

function dropPin({ lat, lng }: Point, emoji: string, color: string, modifiers: string): Pin {
  const build = () => {
    const drop = textElement("");
    drop.append(textElement(emoji));
    return drop;
  };
  const content = { key: emoji, build };
  return { lat, lng, className: `desk-pin ${modifiers}`, size: 30, standing: true, content, color };
}

export function useSavedPins(
  map: MaybeMap,
  shown: readonly ListedPlace[],
  activeId: string | undefined,
  onPick: (place: MapPlace) => void,
): void {
  const pins = useMemo(
    () =>
      shown.flatMap(({ place, look }) => {
        if (!hasPlaceCoords(place)) return [];
        const pin = dropPin(place, look.emoji, look.color, place.sharedBy ? "is-family" : "");
        const tooltip = [place.name || look.label, place.sharedBy].filter(Boolean).join(" · ");
        return { ...pin, tooltip, place };
      }),
    [shown],
  );
  usePins(map, pins, ({ place }) => onPick(place));

  // The active pin is a larger copy on top, so that the pin itself keeps its element and focus.
  const active = useMemo(
    () =>
      pins
        .filter(({ place }) => place.id === activeId)
        .map((pin) => ({
          ...pin,
          className: `${pin.className} is-active`,
          tooltip: undefined,
          zIndex: 900,
        })),
    [pins, activeId],
  );
  usePins(map, active);
}

export function useUnsavedPin(map: MaybeMap, point: Point | null, emoji: string): void {
  const pins = useMemo(
    () => (point ? [{ ...dropPin(point, emoji, unsavedColor, "is-active"), zIndex: 1000 }] : []),
    [point, emoji],
  );
  usePins(map, pins);
}

export function useItemPins(map: MaybeMap, items: readonly (ListItem & Point)[]): void {
  const pins = useMemo(
    () =>
      items.map(({ lat, lng, name, checked }) => ({
        lat,
        lng,
        className: `map-poi-pin desk-item-pin ${checked ? "is-done" : ""}`,
        size: 34,
        content: "🧺",
        tooltip: name,
        zIndex: 700,
      })),
    [items],
  );
  usePins(map, pins);
}

export function useAroundPins(
  map: MaybeMap,
  results: readonly MapyPlace[],
  saved: readonly ListedPlace[],
  config: MapyConfig | null,
  onPick: (place: MapyPlace) => void,
): void {
  const pins = useMemo(
    () =>
      placesNotAt(
        results,
        saved.map(({ place }) => place),
      ).map((place) => ({
        lat: place.lat,
        lng: place.lng,
        className: `${resultPin.className} desk-around-pin`,
        size: 24,
        content:
          config?.categories.find(({ id }) => id === place.categoryId)?.icon || poiEmoji(place),
        tooltip: placeDisplayName(place),
        zIndex: -500,
        place,
      })),
    [results, saved, config],
  );
  usePins(map, pins, ({ place }) => onPick(place));
}
