import { findNearestMapyPlace, type NearestPlace, reverseMapyPlace } from "../sync/calls/mapy";
import { withDeadline } from "../utils/deadline";
import { distanceMeters, formatCoordinates, hasPlaceCoords, type Point } from "../utils/geo";
import { placeDisplayName } from "./foundPlaces";
import type { MapSelection } from "./selection";

const whatsHereSearchMeters = 60;
/** A place farther away than this is a neighbor, not what is here. */
const whatsHereSnapMeters = 12;

/** What the caller already knows about the point, from a search result next to it. */
export type PlaceHint = Pick<MapSelection, "label" | "categoryId">;

/** Names a point; the coordinates stay those that were asked about. */
export function whatsHerePlace(
  { place, address }: NearestPlace,
  { lat, lng }: Point,
  hint?: PlaceHint | null,
): MapSelection {
  const isNear =
    hasPlaceCoords(place) && distanceMeters(place, { lat, lng }) <= whatsHereSnapMeters;
  const near = isNear ? place : null;
  const base = near ?? address;
  if (!base) {
    const coordinates = formatCoordinates({ lat, lng });
    return { name: "Tady stojíš", address: coordinates, lat, lng, type: "coords" };
  }
  return {
    name: placeDisplayName(base),
    label: near?.label || address?.label || hint?.label,
    address: address?.address || near?.address || "",
    lat,
    lng,
    type: base.type,
    categoryId: hint?.categoryId ?? near?.categoryId,
  };
}

async function askAbout(point: Point, hint?: PlaceHint | null): Promise<NearestPlace> {
  if (hint) {
    const address = await withDeadline(reverseMapyPlace(point), 12_000, "ReverseMapyPlace");
    return { place: null, address };
  }
  const area = { ...point, radiusMeters: whatsHereSearchMeters };
  return withDeadline(findNearestMapyPlace(area), 60_000, "FindNearestMapyPlace");
}

/** Never rejects: without an answer the result has the type "coords". */
export async function lookUpPoint(point: Point, hint?: PlaceHint | null): Promise<MapSelection> {
  const reply = await askAbout(point, hint).catch(() => ({ place: null, address: null }));
  return whatsHerePlace(reply, point, hint);
}
