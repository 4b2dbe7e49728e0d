import { mapRecentsKey } from "../../state/storageKeys";
import { type MapyPlace, mapyPlaceOf } from "../../sync/calls/mapy";
import { isPoint } from "../../utils/geo";
import { isRecord } from "../../utils/isRecord";

const maxMapSearchRecents = 6;

const isUsable = (place: MapyPlace) => place.name !== "" && isPoint(place);

/** Newest first; broken entries are dropped. */
export function readMapSearchRecents(): MapyPlace[] {
  try {
    const stored: unknown = JSON.parse(localStorage.getItem(mapRecentsKey) ?? "[]");
    return Array.isArray(stored) ? stored.filter(isRecord).map(mapyPlaceOf).filter(isUsable) : [];
  } catch {
    return [];
  }
}

export function addMapSearchRecent(place: MapyPlace): void {
  if (!isUsable(place)) return;
  const others = readMapSearchRecents().filter(
    ({ name, lat, lng }) => name !== place.name || lat !== place.lat || lng !== place.lng,
  );
  const entries = [place, ...others]
    .slice(0, maxMapSearchRecents)
    .map(({ name, label, address, lat, lng, type }) => {
      return { name, label: label || null, address, lat, lng, type: type || null };
    });
  try {
    localStorage.setItem(mapRecentsKey, JSON.stringify(entries));
  } catch {
    // The storage is full or blocked.
  }
}
