import type { RouteName } from "../routes/routeNames";
import { type Arguments, navigation } from "./useNavigation";

/** What a button of the bars does. */
export type Target = () => void;

export const opens =
  <Name extends RouteName>(route: Name, ...how: Arguments<Name>): Target =>
  () =>
    navigation.navigate(route, ...how);
