import type { RouteName } from "../routes/routeNames";
import { type Arguments, navigation } from "./useNavigation";

/** The click handler of a button in the bars. */
export type Target = () => void;

export const opens =
  <Name extends RouteName>(route: Name, ...how: Arguments<Name>): Target =>
  () =>
    navigation.navigate(route, ...how);
