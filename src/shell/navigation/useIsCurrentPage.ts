import { RouterContext } from "framework7-react/shared/router-context.js";
import { useContext } from "react";
import { useCurrentRoute } from "../useCurrentRoute";

/** False while the caller's page stays mounted under the next page; a sheet over it doesn't count. */
export function useIsCurrentPage(): boolean {
  const path = useContext(RouterContext).route?.path;
  return useCurrentRoute()?.path === path;
}
