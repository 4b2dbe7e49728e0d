import { circle, type Map as LeafletMap } from "leaflet";
import { useEffect, useMemo } from "react";
import type { PositionFix } from "../native/webLocation";
import type { Point } from "../utils/geo";
import { saveLastMapPosition } from "./lastPosition";
import { ownPositionPin, usePins } from "./leaflet/pins";

export interface Fix extends Point {
  accuracy: number | null;
}

export function rememberFix({ coords }: PositionFix): Fix {
  saveLastMapPosition(coords.latitude, coords.longitude);
  return { lat: coords.latitude, lng: coords.longitude, accuracy: coords.accuracy };
}

/** Renders the device's position, with a circle for its accuracy. */
export function useFixOnMap(map: LeafletMap | null, fix: Fix | null, look = ownPositionPin): void {
  usePins(
    map,
    useMemo(() => (fix ? [{ ...look, ...fix }] : []), [fix, look]),
  );
  useEffect(() => {
    if (!map || !fix?.accuracy) return;
    const style = { color: "#3B82F6", weight: 1, fillOpacity: 0.12, interactive: false };
    const area = circle([fix.lat, fix.lng], { radius: fix.accuracy, ...style }).addTo(map);
    return () => void area.remove();
  }, [map, fix]);
}
