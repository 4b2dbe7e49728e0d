import {
  type Bounds,
  bounds,
  type LatLng,
  type LatLngExpression,
  type Map as LeafletMap,
  type Path,
  Renderer,
} from "leaflet";
import type { SearchArea } from "../../sync/calls/mapy";

/** Leaflet 1.9's private members. Nothing outside this file touches them. */
interface Internals {
  _animatingZoom?: boolean;
  _onZoomTransitionEnd(): void;
  _stop(): void;
  _moveStart(zoomChanged: boolean): void;
  _move(centre: LatLngExpression, zoom: number, data: { flyTo: true; pinch: true }): void;
  _moveEnd(zoomChanged: boolean): void;
}

const internals = (map: LeafletMap) => map as unknown as Internals;

export const isZooming = (map: LeafletMap) => Boolean(internals(map)._animatingZoom);

/** While a zoom animation runs, Leaflet drops a new view, and throws later if the map is removed. */
export function finishZoom(map: LeafletMap): void {
  if (isZooming(map)) internals(map)._onZoomTransitionEnd();
}

export function stopMoving(map: LeafletMap): void {
  finishZoom(map);
  internals(map)._stop();
}

/** Maps whose next "moveend" comes from a programmatic move. */
const movingQuietly = new WeakSet<LeafletMap>();
const measuring = new WeakSet<LeafletMap>();

/** Moves the map so that `onUserMove` doesn't take it for the user's move. */
export function moveQuietly(map: LeafletMap, move: (map: LeafletMap) => void): void {
  stopMoving(map);
  movingQuietly.add(map);
  move(map);
}

/** A hidden container has no size; the map keeps its last one. */
export function remeasure(map: LeafletMap): void {
  if (!map.getContainer().clientHeight) return;
  measuring.add(map);
  map.invalidateSize({ animate: false });
  measuring.delete(map);
}

/** One listener for each map. Returns the function that removes it. */
export function onUserMove(map: LeafletMap, listener: () => void): () => void {
  const onMoveEnd = () => {
    if (!measuring.has(map) && !movingQuietly.delete(map)) listener();
  };
  map.on("moveend", onMoveEnd);
  return () => map.off("moveend", onMoveEnd);
}

/**
 * A move made frame by frame, as `flyTo` makes it. `setView` in each frame would round the zoom,
 * end the move and throw all tiles away.
 */
export function beginFlight(map: LeafletMap) {
  stopMoving(map);
  internals(map)._moveStart(true);
  return {
    moveTo(centre: LatLng, zoom: number) {
      // With `pinch`, layers follow even when only the centre changes.
      internals(map)._move(centre, zoom, { flyTo: true, pinch: true });
    },
    end() {
      movingQuietly.add(map);
      internals(map)._moveEnd(true);
    },
  };
}

/** Mid-flight, Leaflet only scales its vector layer; a path that changes has to be reprojected. */
export function reprojectPaths(map: LeafletMap, path: Path): void {
  (map.getRenderer(path) as unknown as { _reset(): void })._reset();
}

interface RendererInternals {
  _bounds: Bounds;
  _zoom: number;
  _update(): void;
}

/** Leaflet redraws its vector layers only when a move ends, so a long drag would uncover nothing. */
export function redrawUncovered(map: LeafletMap): void {
  const corner = map.containerPointToLayerPoint([0, 0]);
  const view = bounds(corner, corner.add(map.getSize()));
  map.eachLayer((layer) => {
    if (!(layer instanceof Renderer)) return;
    const renderer = layer as unknown as RendererInternals;
    if (renderer._zoom === map.getZoom() && !renderer._bounds.contains(view)) renderer._update();
  });
}

/** The circle around the visible part of the map. */
export function currentSearchArea(map: LeafletMap): SearchArea {
  const centre = map.getCenter();
  const radiusMeters = Math.round(centre.distanceTo(map.getBounds().getNorthEast()));
  return { lat: centre.lat, lng: centre.lng, radiusMeters };
}
