type Values = Record<string, string | undefined>;

/** A route as Framework7's router reports it, or as `routeFromPath` derives it. */
export interface RouteRecord {
  path?: string;
  url?: string;
  name?: string;
  query?: Values;
  params?: Values;
  route?: { name?: string; path?: string; url?: string; v2?: boolean };
  /** The sheet that is open on this route. */
  modal?: unknown;
}

const modalKinds = ["sheet", "popup", "popover", "actions", "loginScreen", "customModal", "panel"];

/** Whether the route opens over a page rather than being one. */
export function isModalRoute(record: RouteRecord | undefined): boolean {
  if (!record) return false;
  const { modal, route = {} } = record;
  return Boolean(modal) || modalKinds.some((kind) => kind in route);
}
