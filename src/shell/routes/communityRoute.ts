import { urlQuery } from "../../utils/urlQuery";

interface RouteValues {
  path?: string;
  url?: string;
  name?: string;
  route?: { name?: string };
  query?: Record<string, string | undefined>;
  params?: Record<string, string | undefined>;
}

interface CommunityList {
  id: string;
  map: boolean;
}

/** The community view being shown: the catalogue, or one public list. */
export type CommunityContext =
  ({ scope: "basket" } & CommunityList) | { scope: "catalog"; map: boolean };

/** Whether a map shows the whole community catalogue instead of one list. */
export function isCommunityCatalogRoute({ url, query, params }: RouteValues): boolean {
  return [query, params, urlQuery(url)].some(
    (values) => values?.communityCatalog === "1" || values?.communityCatalog === "true",
  );
}

const isAt = ({ path, name, route }: RouteValues, routeName: string, routePath: RegExp) =>
  (route?.name ?? name) === routeName || routePath.test(path ?? "");

const isMap = (route: RouteValues) => isAt(route, "mapPlaces", /^\/map\/?$/);

function communityIdOf(route: RouteValues): string | undefined {
  const { path = "", url, query, params } = route;
  if (isMap(route)) return query?.communityId ?? urlQuery(url).communityId;
  const [, inPath] = /^\/community\/(?!rules\/?$)([^/]+)\/?$/.exec(path) ?? [];
  return inPath && (params?.id ?? inPath);
}

/** The public list that a page or a map shows. */
export function communityListFromRoute(route: RouteValues): CommunityList | null {
  const id = communityIdOf(route);
  return id?.trim() ? { id, map: isMap(route) } : null;
}

export function communityContextFromRoute(route: RouteValues): CommunityContext | null {
  const list = communityListFromRoute(route);
  if (list) return { scope: "basket", ...list };
  if (isAt(route, "community", /^\/community\/?$/)) return { scope: "catalog", map: false };
  return isMap(route) && isCommunityCatalogRoute(route) ? { scope: "catalog", map: true } : null;
}
