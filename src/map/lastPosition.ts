import { isPoint, type Point } from "../utils/geo";
import { storedRecord } from "../utils/storedRecord";

const stored = storedRecord("zelvio_map_last_pos", (value) => typeof value === "number");

/** Where the device was last seen. Moving the map doesn't change it. */
export function readLastMapPosition(): Point | null {
  const { lat, lng } = stored.read();
  const point = { lat, lng };
  return isPoint(point) ? point : null;
}

export function saveLastMapPosition(lat: number, lng: number): void {
  if (isPoint({ lat, lng })) stored.write({ lat, lng });
}
