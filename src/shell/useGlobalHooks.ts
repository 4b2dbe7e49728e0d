import { useEffect } from "react";
import { trackRouteHistory } from "./navigation/routeHistory";
import { useNetwork } from "./useNetwork";

interface Layout {
  desktop: boolean;
  v2: boolean;
}

/**
 * What runs for as long as the shell stands, in this order. Each hook comes from its own feature's
 * folder; here stands only its call.
 */
export function useGlobalHooks(_layout: Layout): void {
  useNetwork();
  useEffect(trackRouteHistory, []);
}
