import { RouterContext } from "framework7-react/shared/router-context.js";
import { useContext } from "react";
import { useCurrentRoute } from "../../shell/useCurrentRoute";

/** Pages stay mounted behind the current one, where a microphone must not stay on. */
export function useIsCurrentPage(): boolean {
  const path = useContext(RouterContext).route?.path;
  return useCurrentRoute()?.path === path;
}
