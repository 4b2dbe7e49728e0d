type Values = Record<string, string | undefined>;

/** What is known of an address: by the kit's router, or by its path alone. */
export interface RouteRecord {
  path?: string;
  url?: string;
  name?: string;
  query?: Values;
  params?: Values;
  route?: { name?: string; path?: string; url?: string; v2?: boolean };
  /** The sheet that is open on this address. */
  modal?: unknown;
}

const modalKinds = ["sheet", "popup", "popover", "actions", "loginScreen", "customModal", "panel"];

/** Whether the address lies over a page instead of being one. */
export function isModalRoute(record: RouteRecord | undefined): boolean {
  if (!record) return false;
  const { modal, route = {} } = record;
  return Boolean(modal) || modalKinds.some((kind) => kind in route);
}
