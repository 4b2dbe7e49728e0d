import { counted } from "../utils/counted";
import { distanceMeters, hasPlaceCoords, type MaybePoint, type Point } from "../utils/geo";
import type { VicinityFilter } from "./mapAtoms";

export const vicinityMinKm = 0.5;
export const vicinityMaxKm = 30;
export const vicinityStepKm = 0.5;
export const vicinityDefaultKm = 2;

type Vicinity = VicinityFilter | null;

export function snapVicinityKm(value: number | string): number {
  const km = Number(value);
  if (!Number.isFinite(km)) return vicinityDefaultKm;
  const clamped = Math.min(vicinityMaxKm, Math.max(vicinityMinKm, km));
  return Math.round(clamped / vicinityStepKm) * vicinityStepKm;
}

export const vicinityMeters = (km: number) => snapVicinityKm(km) * 1000;

/** Without snapping, for a radius that is being animated. */
export const kmToMeters = (km: number) => (km > 0 ? km * 1000 : vicinityMinKm * 1000);

/** "2 km", "2,5 km" */
export const formatVicinityKm = (km: number) => `${snapVicinityKm(km)} km`.replace(".", ",");

export const formatPlaceCount = (count: number) =>
  counted(Math.max(0, Math.round(count) || 0), "místo", "místa", "míst");

function isWithinRadius(place: MaybePoint, centre: MaybePoint, meters: number): boolean {
  if (!hasPlaceCoords(place) || !hasPlaceCoords(centre)) return false;
  return meters >= 0 && distanceMeters(centre, place) <= meters + 1;
}

export function placesWithinRadius<Place extends MaybePoint>(
  places: readonly Place[],
  centre: MaybePoint,
  meters: number,
): Place[] {
  return places.filter((place) => isWithinRadius(place, centre, meters));
}

/** Everything is, until the vicinity is applied. */
export function inVicinity(place: MaybePoint, vicinity: Vicinity): boolean {
  return !vicinity?.applied || isWithinRadius(place, vicinity, vicinityMeters(vicinity.km));
}

export function filterToVicinity<Place extends MaybePoint>(
  places: readonly Place[],
  vicinity: Vicinity,
): readonly Place[] {
  return vicinity?.applied ? places.filter((place) => inVicinity(place, vicinity)) : places;
}

export function isVicinityCentre(a: Point | null, b: Point | null): boolean {
  if (!a || !b) return false;
  return Math.abs(a.lat - b.lat) < 0.000001 && Math.abs(a.lng - b.lng) < 0.000001;
}

/** Starts a new circle around the place, or removes the one that is centred on it. */
export function toggleVicinityAt(selected: MaybePoint | null, current: Vicinity): Vicinity {
  if (!hasPlaceCoords(selected)) return current;
  if (isVicinityCentre(selected, current)) return null;
  return { lat: selected.lat, lng: selected.lng, km: vicinityDefaultKm, applied: false };
}

export const withVicinityKm = (vicinity: Vicinity, km: number | string): Vicinity =>
  vicinity && { ...vicinity, km: snapVicinityKm(km) };

export const applyVicinity = (vicinity: Vicinity): Vicinity =>
  vicinity && { ...vicinity, applied: true, viewMode: "map" };
