import { routePaths } from "./routePaths";

export type RouteName = keyof typeof routePaths;

/** Route name constants. Screens link to each other by name, never by path. */
export const routeNames = Object.fromEntries(
  Object.keys(routePaths).map((name) => [name, name]),
) as { readonly [Name in RouteName]: Name };
