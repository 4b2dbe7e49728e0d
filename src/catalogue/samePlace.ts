import type { ListItem } from "../state/types";
import { distanceMeters, isPoint, type MaybePoint } from "../utils/geo";

/** A saved place, a list item, a shop, or a point selected on the map. */
interface PlaceLike extends MaybePoint {
  name?: string | null;
  addr?: string | null;
  address?: string | null;
}

const comparable = (text: string | null | undefined) =>
  (text ?? "").trim().replace(/\s+/g, " ").toLocaleLowerCase("cs");

/** Within about a meter. */
export function isSameCoordinates(a: MaybePoint, b: MaybePoint): boolean {
  if (!isPoint(a) || !isPoint(b)) return false;
  return Math.abs(a.lat - b.lat) < 0.00001 && Math.abs(a.lng - b.lng) < 0.00001;
}

/** The places that have none of the others at their coordinates. */
export function placesNotAt<Place extends MaybePoint>(
  places: readonly Place[],
  others: readonly MaybePoint[],
): Place[] {
  return places.filter((place) => !others.some((other) => isSameCoordinates(other, place)));
}

/** One address can cover a whole village, or all the woods around it. */
const sameAddressMeters = 100;

function isSameAddress(a: PlaceLike, b: PlaceLike): boolean {
  const address = a.addr || a.address;
  const other = b.addr || b.address;
  // A board compares each of its items with every saved place, and normalizing a text is slow.
  if (!address?.trim() || !other) return false;
  if (isPoint(a) && isPoint(b) && distanceMeters(a, b) > sameAddressMeters) return false;
  return comparable(address) === comparable(other);
}

/** Unused, kept as API. @public */
export function isSamePlace(a: PlaceLike, b: PlaceLike): boolean {
  return isSameCoordinates(a, b) || isSameAddress(a, b);
}

/** `type` is the map service's, or says which kind of pin was selected. */
type SelectedPlace = PlaceLike & { type?: string | null };

/**
 * The record that a selected point stands for. Coordinates come first. Shops in one mall share an
 * address, so for anything but a bare point or an address the name has to be equal too.
 */
export function findSelectedPlace<Place extends PlaceLike>(
  places: readonly Place[],
  selected: SelectedPlace,
): Place | null {
  const { type } = selected;
  const isBare = !type || type === "coords" || type.startsWith("regional.");
  return (
    places.find((place) => isSameCoordinates(place, selected)) ??
    places.find(
      (place) =>
        isSameAddress(place, selected) &&
        (isBare || comparable(place.name) === comparable(selected.name)),
    ) ??
    null
  );
}

export function isPlaceInItems(items: readonly ListItem[], selected: SelectedPlace): boolean {
  const live = items.filter((item) => !item.removedAt);
  return findSelectedPlace(live, selected) !== null;
}

/** The saved place that a list item stands for. */
export function findSamePlace<Place extends PlaceLike & { deletedAt?: string }>(
  place: PlaceLike,
  mapPlaces: readonly Place[],
): Place | null {
  // Most items have no place, and a board asks for each of its rows.
  if (!isPoint(place) && !place.addr && !place.address) return null;
  const live = mapPlaces.filter((saved) => !saved.deletedAt);
  return findSelectedPlace(live, place);
}

export function isMapPlaceItem(item: ListItem, mapPlaces: readonly PlaceLike[]): boolean {
  if (item.removedAt) return false;
  return item.source === "mapPlace" || findSamePlace(item, mapPlaces) !== null;
}

/** In degrees; about 22 m north to south. */
const placeMatchTolerance = 0.0002;

/** The place under a point; of several, the one with the point's name. */
export function findSavedPlaceNear<Place extends PlaceLike>(
  places: readonly Place[],
  point: PlaceLike,
): Place | null {
  if (!isPoint(point)) return null;
  const near = places.filter(
    (place) =>
      isPoint(place) &&
      Math.abs(place.lat - point.lat) <= placeMatchTolerance &&
      Math.abs(place.lng - point.lng) <= placeMatchTolerance,
  );
  const name = point.name?.trim();
  return near.find((place) => name && place.name?.trim() === name) ?? near[0] ?? null;
}

/** The item of that name at that point. */
export function findSamePlaceAt(items: readonly ListItem[], place: PlaceLike): ListItem | null {
  const name = place.name?.trim();
  const near = findSavedPlaceNear(items, place);
  return name && near?.name.trim() === name ? near : null;
}
