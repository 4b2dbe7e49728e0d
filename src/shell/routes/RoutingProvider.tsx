/*
 * Builds the route list for one layout and shares it through a React context. The routeBuilder
 * callback fills a fresh RouteBuilder, and useRoutes hands the result to components below the
 * provider.
 */
import { createContext, type ReactNode, useContext, useMemo } from "react";
import { type Route, RouteBuilder } from "./RouteBuilder";

const RoutesContext = createContext<Route[] | null>(null);

interface RoutingProviderProps {
  routeBuilder: (routes: RouteBuilder) => void;
  desktop?: boolean;
  v2?: boolean;
  children: ReactNode;
}

/** Provides the routes of one layout. */
export function RoutingProvider({
  routeBuilder,
  desktop = false,
  v2 = false,
  children,
}: RoutingProviderProps) {
  // Pass a routeBuilder with a stable identity: an inline function would rebuild the list on every
  // render.
  const routes = useMemo(() => {
    const builder = new RouteBuilder(desktop, v2);
    routeBuilder(builder);
    return builder.build();
  }, [routeBuilder, desktop, v2]);
  return <RoutesContext value={routes}>{children}</RoutesContext>;
}

export function useRoutes(): Route[] {
  const routes = useContext(RoutesContext);
  // Null means there is no provider above; an empty list is truthy and passes.
  if (!routes) throw new Error("useRoutes must be used within RoutingProvider");
  return routes;
}
