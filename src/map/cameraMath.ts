import { toRadians } from "../utils/geo";
import { kmToMeters, vicinityDefaultKm, vicinityMinKm } from "./vicinity";

const tileSize = 256;
const metersPerDegree = 40_075_017 / 360;
/** Zoom levels per second; the radius may double as often. */
const cameraZoomRate = 5;
/** Pixels per second. */
const paddingRate = 800;

/** The map's size, and how much of each side panels cover. */
export interface Viewport {
  widthPx: number;
  heightPx: number;
  padTop?: number;
  padBottom?: number;
  padLeft?: number;
  padRight?: number;
}

export interface CameraView extends Viewport {
  lat: number;
  minZoom?: number;
  maxZoom?: number;
}

/** Web Mercator, in pixels of the whole world at that zoom. */
export function mercatorPixel(lat: number, lng: number, zoom: number) {
  const limit = 1 - 1e-15;
  const sine = Math.min(limit, Math.max(-limit, Math.sin(toRadians(lat))));
  const worldSize = tileSize * 2 ** zoom;
  return {
    x: (lng / 360 + 0.5) * worldSize,
    y: (0.5 - Math.log((1 + sine) / (1 - sine)) / (4 * Math.PI)) * worldSize,
  };
}

/** The fractional zoom at which a circle fills the uncovered part of the map. */
export function zoomForRadius(view: CameraView & { radiusMeters: number }): number {
  const { lat, radiusMeters, minZoom = 0, maxZoom = 18 } = view;
  const { padTop = 0, padBottom = 0, padLeft = 0, padRight = 0 } = view;
  if (!Number.isFinite(lat) || !Number.isFinite(radiusMeters) || radiusMeters <= 0) return maxZoom;
  const width = Math.max(1, view.widthPx - padLeft - padRight);
  const height = Math.max(1, view.heightPx - padTop - padBottom);

  const dLat = radiusMeters / metersPerDegree;
  const cosine = Math.cos(toRadians(lat));
  const dLng = Math.abs(cosine) < 0.000001 ? 180 : dLat / cosine;
  const spanX = Math.abs(mercatorPixel(lat, dLng, 0).x - mercatorPixel(lat, -dLng, 0).x);
  const spanY = Math.abs(mercatorPixel(lat - dLat, 0, 0).y - mercatorPixel(lat + dLat, 0, 0).y);
  if (spanX < 1e-9 || spanY < 1e-9) return maxZoom;

  const zoom = Math.log2(Math.min(width / spanX, height / spanY));
  return Number.isFinite(zoom) ? Math.min(maxZoom, Math.max(minZoom, zoom)) : maxZoom;
}

/** From the middle of the map to the middle of its uncovered part. */
export function paddedCentreOffset(viewport: Viewport) {
  const { padTop = 0, padBottom = 0, padLeft = 0, padRight = 0 } = viewport;
  return { x: (padLeft - padRight) / 2, y: (padTop - padBottom) / 2 };
}

/** The inverse of `zoomForRadius`, by bisection. */
export function kmForZoom(zoom: number, view: CameraView): number {
  if (!Number.isFinite(zoom)) return vicinityDefaultKm;
  let low = 0.05;
  let high = 200;
  for (let halving = 0; halving < 28; halving++) {
    const km = (low + high) / 2;
    const fitZoom = zoomForRadius({ ...view, radiusMeters: km * 1000, minZoom: -5, maxZoom: 30 });
    if (fitZoom > zoom) low = km;
    else high = km;
  }
  return (low + high) / 2;
}

/** A circle larger than the view starts at the view's size and grows as the map zooms out. */
export function startVicinityKm(zoom: number, targetKm: number, view: CameraView): number {
  const shownKm = Math.max(vicinityMinKm, kmForZoom(zoom, view));
  return targetKm > shownKm + 0.05 ? shownKm : targetKm;
}

function approachLinear(value: number, target: number, dtMs: number, ratePerSecond: number) {
  if (!Number.isFinite(target)) return value;
  if (!Number.isFinite(value)) return target;
  const step = dtMs > 0 ? (ratePerSecond * dtMs) / 1000 : 0;
  return Math.min(value + step, Math.max(value - step, target));
}

function approachScale(km: number, targetKm: number, dtMs: number) {
  if (!(km > 0)) return targetKm;
  if (!(targetKm > 0)) return km;
  const factor = 2 ** ((cameraZoomRate * dtMs) / 1000);
  return Math.min(km * factor, Math.max(km / factor, targetKm));
}

interface CameraFrame extends CameraView {
  visualZoom: number;
  visualKm: number;
  targetKm: number;
  padBottom: number;
  targetPadBottom: number;
  dtMs: number;
}

/** One frame: radius, bottom padding and zoom each move toward their target at a bounded rate. */
export function vicinityCameraStep(frame: CameraFrame) {
  const { targetKm, targetPadBottom, dtMs } = frame;
  const zoomToFit = (km: number, padBottom: number) =>
    zoomForRadius({ ...frame, padBottom, radiusMeters: kmToMeters(km) });

  const km = approachScale(frame.visualKm, targetKm, dtMs);
  const padBottom = approachLinear(frame.padBottom, targetPadBottom, dtMs, paddingRate);
  const fitZoom = zoomToFit(km, padBottom);
  const zoom = approachLinear(frame.visualZoom, fitZoom, dtMs, cameraZoomRate);
  const settled =
    Math.abs(km - targetKm) < 0.015 &&
    Math.abs(padBottom - targetPadBottom) < 0.5 &&
    Math.abs(zoom - fitZoom) < 0.02;
  const reached = settled
    ? { km: targetKm, padBottom: targetPadBottom, zoom: zoomToFit(targetKm, targetPadBottom) }
    : { km, padBottom, zoom };
  return { ...reached, tileZoom: Math.round(reached.zoom), settled };
}
