import { isStorePickRoute, mapQueryFromRoute } from "../../shell/navigation/pageContext";
import { communityListFromRoute, isCommunityCatalogRoute } from "../../shell/routes/communityRoute";
import type { RouteRecord } from "../../shell/routes/routeRecord";
import { pointFromQuery } from "../../utils/geo";
import type { MapSelection } from "../selection";

/** What the map was opened for. */
export interface MapMode {
  kind: "main" | "cart" | "storePick" | "community";
  /** The cart map's list. A store pick keeps it too, to show the list's items. */
  listId: string | null;
  /** In a community view: the published list, or null for the whole catalogue. */
  communityId: string | null;
  /** The point to open at. */
  focus: MapSelection | null;
}

const communityPlaceZoom = 17;
const neighborhoodZoom = 14;

export function mapModeOf(route: RouteRecord): MapMode {
  const { listId, lat, lng, name, addr } = mapQueryFromRoute(route) ?? {};
  const point = pointFromQuery({ lat, lng });
  const focus = point && { ...point, name: name || "Místo", address: addr ?? "", type: "coords" };

  const isCatalog = isCommunityCatalogRoute(route);
  const communityId = isCatalog ? null : (communityListFromRoute(route)?.id ?? null);
  if (isCatalog || communityId) return { kind: "community", listId: null, communityId, focus };
  const kind = isStorePickRoute(route) ? "storePick" : listId ? "cart" : "main";
  return { kind, listId: listId || null, communityId: null, focus };
}

/** The zoom of a map that opens at a known point. */
export const startZoom = ({ communityId, focus }: MapMode) =>
  communityId && focus ? communityPlaceZoom : neighborhoodZoom;
