import { useEffect, useState } from "react";
import { defaultMapyConfig, getMapyConfig, type MapyConfig } from "../sync/calls/mapy";

/** How long a slow server may keep the saved places off the screen. */
const configTimeoutMs = 3000;

/** Null while it loads, then the defaults if the server is silent; a late answer replaces them. */
export function useMapyConfig(): MapyConfig | null {
  const [config, setConfig] = useState<MapyConfig | null>(null);
  useEffect(() => {
    let mounted = true;
    const timer = setTimeout(() => setConfig(defaultMapyConfig), configTimeoutMs);
    getMapyConfig()
      .catch(() => defaultMapyConfig)
      .then((answer) => {
        clearTimeout(timer);
        if (mounted) setConfig(answer);
      });
    return () => {
      mounted = false;
      clearTimeout(timer);
    };
  }, []);
  return config;
}
