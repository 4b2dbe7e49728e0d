import type { Map as LeafletMap } from "leaflet";
import type { MapyConfig } from "../../sync/calls/mapy";
import type { Point } from "../../utils/geo";
import { stopMoving } from "../leaflet/camera";

export const focusZoom = 15;
export const suggestionZoom = 16;
const neighborhoodZoom = 14;

export function showStartView(
  map: LeafletMap,
  points: readonly Point[],
  lastPosition: Point | null,
  { defaultLat, defaultLng, defaultZoom }: MapyConfig,
): void {
  if (points.length) {
    const corners = points.map(({ lat, lng }): [number, number] => [lat, lng]);
    map.fitBounds(corners, { padding: [48, 48], maxZoom: focusZoom });
  } else if (lastPosition) map.setView(lastPosition, neighborhoodZoom);
  else map.setView([defaultLat, defaultLng], defaultZoom);
}

function fly(map: LeafletMap, centre: Point, zoom: number, duration: number): void {
  const animate = !matchMedia("(prefers-reduced-motion: reduce)").matches;
  stopMoving(map);
  map.flyTo(centre, zoom, { duration, animate });
}

// A flight that is cut short leaves a fractional zoom.
const zoomAtLeast = (map: LeafletMap, least: number) => Math.max(Math.round(map.getZoom()), least);

/** The point ends up in the middle of what the card leaves uncovered. */
export function flyToPlace(map: LeafletMap, point: Point, zoom = zoomAtLeast(map, focusZoom)) {
  const covered = getComputedStyle(map.getContainer()).getPropertyValue("--covered-by-card");
  const offset = (Number.parseFloat(covered) || 0) / 2;
  fly(map, map.unproject(map.project(point, zoom).add([offset, 0]), zoom), zoom, 1.2);
}

export const flyToFix = (map: LeafletMap, fix: Point) =>
  fly(map, fix, zoomAtLeast(map, neighborhoodZoom), 0.6);
