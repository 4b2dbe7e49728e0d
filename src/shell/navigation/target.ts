import { routeIsBuilt } from "../routes/appRoutes";
import type { RouteName } from "../routes/routeNames";
import { type Arguments, navigation } from "./useNavigation";

/** Where a button of the bars leads: to a page or sheet, or to something of its own. */
export type Target = { route: RouteName; open: () => void } | (() => void);

export const opens = <Name extends RouteName>(route: Name, ...how: Arguments<Name>): Target => ({
  route,
  open: () => navigation.navigate(route, ...how),
});

export const follow = (target: Target) => (typeof target === "function" ? target() : target.open());

/** Buttons that lead nowhere yet are left out. */
export const isBuilt = (target: Target) =>
  typeof target === "function" || routeIsBuilt(target.route);
