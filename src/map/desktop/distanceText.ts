import {
  distanceMeters,
  formatDistance,
  hasPlaceCoords,
  type MaybePoint,
  type Point,
} from "../../utils/geo";

export const distanceText = (from: Point | null, place: MaybePoint) =>
  from && hasPlaceCoords(place) ? formatDistance(distanceMeters(from, place)) : null;
