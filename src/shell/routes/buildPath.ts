import type { RouteName } from "./routeNames";
import { routePaths } from "./routePaths";

type RouteParams<Name extends RouteName> = (typeof routePaths)[Name] extends (
  params: infer Params,
) => string
  ? Params
  : undefined;

/** The arguments after a route name; optional when the route has no required parameters. */
export type RouteArguments<Name extends RouteName, More extends unknown[] = []> =
  undefined extends RouteParams<Name>
    ? [params?: RouteParams<Name>, ...more: More]
    : [params: RouteParams<Name>, ...more: More];

export function buildPath<Name extends RouteName>(
  name: Name,
  ...[params]: RouteArguments<Name>
): string {
  return pathByName(name, params);
}

const paths = new Map<string, unknown>(Object.entries(routePaths));

/** Untyped `buildPath` for external input. An unknown name gives "/". */
export function pathByName(name: string, params?: unknown): string {
  const path = paths.get(name) ?? "/";
  return String(typeof path === "function" ? path(params ?? {}) : path);
}
