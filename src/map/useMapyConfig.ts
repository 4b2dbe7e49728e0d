import { useAtomValue } from "jotai";
import { useEffect, useState } from "react";
import { networkAtom } from "../state/network";
import { defaultMapyConfig, getMapyConfig, type MapyConfig } from "../sync/calls/mapy";
import { cancellableThen } from "../utils/cancellableThen";

/** How long a slow server may keep the saved places off the screen. */
const configTimeoutMs = 3000;

/**
 * Null while it loads, then the defaults if the server is silent. A late answer replaces them, or
 * that of another try after a reconnection.
 */
export function useMapyConfig(): MapyConfig | null {
  const [config, setConfig] = useState<MapyConfig | null>(null);
  const { connected } = useAtomValue(networkAtom);
  const isKnown = config !== null && config !== defaultMapyConfig;
  // biome-ignore lint/correctness/useExhaustiveDependencies: a changed connection asks again
  useEffect(() => {
    if (isKnown) return;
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
  }, [isKnown, connected]);
  return config;
}
