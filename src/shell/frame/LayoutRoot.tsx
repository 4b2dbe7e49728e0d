import { isDesktopV2 } from "../../utils/desktopV2";
import { appRoutes } from "../routes/appRoutes";
import { RoutingProvider } from "../routes/RoutingProvider";
import { useIsDesktop } from "../useIsDesktop";
import { AppShell } from "./AppShell";

/** Chooses the layout. Changing it rebuilds the routes and remounts the whole shell. */
export function LayoutRoot() {
  const desktop = useIsDesktop();
  const v2 = desktop && isDesktopV2();
  const layout = v2 ? "desktop-v2" : desktop ? "desktop" : "mobile";
  return (
    <RoutingProvider key={layout} routeBuilder={appRoutes} desktop={desktop} v2={v2}>
      <AppShell desktop={desktop} v2={v2} />
    </RoutingProvider>
  );
}
