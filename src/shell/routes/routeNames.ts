import { routePaths } from "./routePaths";

export type RouteName = keyof typeof routePaths;

/** Screens name each other through this table, never by path. */
export const routeNames = Object.fromEntries(
  Object.keys(routePaths).map((name) => [name, name]),
) as { readonly [Name in RouteName]: Name };
