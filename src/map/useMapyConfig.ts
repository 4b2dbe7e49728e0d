import { useEffect, useState } from "react";
import { defaultMapyConfig, getMapyConfig, type MapyConfig } from "../sync/calls/mapy";
import { cancellableThen } from "../utils/cancellableThen";

/** How long a slow server may keep the saved places off the screen. */
const configTimeoutMs = 3000;

/** Null while it loads, then the defaults if the server is silent; a late answer replaces them. */
export function useMapyConfig(): MapyConfig | null {
  const [config, setConfig] = useState<MapyConfig | null>(null);
  useEffect(() => {
    const timer = setTimeout(() => setConfig(defaultMapyConfig), configTimeoutMs);
    const show = (answer: MapyConfig) => {
      clearTimeout(timer);
      setConfig(answer);
    };
    const cancel = cancellableThen(getMapyConfig(), show, () => show(defaultMapyConfig));
    return () => {
      cancel();
      clearTimeout(timer);
    };
  }, []);
  return config;
}
