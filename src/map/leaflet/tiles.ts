import { type Evented, type Map as LeafletMap, tileLayer } from "leaflet";
import { buildConfig } from "../../state/buildConfig";
import { ApiError } from "../../sync/apiErrors";
import { type MapyConfig, reportMapyTiles } from "../../sync/calls/mapy";
import { safeAttribution } from "./safeContent";

interface TileSource {
  url: string;
  attribution: string;
  /** Whether loaded tiles count against the service's allowance. */
  metered: boolean;
}

export const maxZoom = 19;
const reportEveryMs = 10_000;

const fallbackTiles: TileSource = {
  url: buildConfig.TILE_URL,
  attribution: buildConfig.TILE_ATTRIBUTION,
  metered: false,
};

export function mapTileSource(config?: MapyConfig | null): TileSource {
  if (!config?.enabled || !config.tileUrl) return fallbackTiles;
  return { url: config.tileUrl, attribution: config.attribution, metered: true };
}

/** Reports the loaded tiles now and then, and once more when the returned function stops it. */
export function meterMapTiles(
  layer: Evented,
  report: (count: number) => Promise<unknown>,
  onExhausted: () => void,
): () => void {
  let unreported = 0;
  let running = true;
  const count = () => unreported++;

  function flush(): void {
    const sent = unreported;
    if (!sent) return;
    unreported = 0;
    report(sent).catch((error) => {
      if (!(error instanceof ApiError && error.status === 429)) unreported += sent;
      else if (running) onExhausted();
    });
  }

  layer.on("tileload", count);
  const timer = setInterval(flush, reportEveryMs);
  return () => {
    running = false;
    layer.off("tileload", count);
    clearInterval(timer);
    flush();
  };
}

/** Changes to the fallback tiles when the allowance is used up. Returns the function that removes them. */
export function addTiles(map: LeafletMap, { url, attribution, metered }: TileSource): () => void {
  const options = { attribution: safeAttribution(attribution), maxZoom, noWrap: true };
  const layer = tileLayer(url, { ...options, bounds: map.options.maxBounds }).addTo(map);
  const stopMeter = metered ? meterMapTiles(layer, reportMapyTiles, fallBack) : null;
  let remove = () => {
    stopMeter?.();
    layer.remove();
  };
  function fallBack(): void {
    remove();
    remove = addTiles(map, fallbackTiles);
  }
  return () => remove();
}
