import { isPoint, type MaybePoint } from "../utils/geo";
import { unnamedPlace } from "./selection";

export interface AssignablePlace extends MaybePoint {
  name?: string | null;
  addr?: string | null;
  address?: string | null;
  placeLabel?: string | null;
  label?: string | null;
  symbol?: string | null;
}

/** The fields of a new list item that stands for the place; null for a place without a position. */
export function placeToListItem(
  place: AssignablePlace,
  options: { category?: string | null } = {},
) {
  if (!isPoint(place)) return null;
  const placeLabel = (place.placeLabel || place.label)?.trim();
  const symbol = place.symbol?.trim();
  return {
    name: place.name?.trim() || unnamedPlace,
    addr: (place.addr || place.address || "").trim(),
    lat: place.lat,
    lng: place.lng,
    category: options.category || "ostatni",
    source: "mapPlace",
    ...(placeLabel && { placeLabel }),
    ...(symbol && { symbol }),
  };
}
