import { mainRouter } from "../shell/navigation/mainView";
import { navigation } from "../shell/navigation/useNavigation";
import { isModalRoute } from "../shell/routes/routeRecord";

/**
 * Opens the list or recipe that a reply created, unless a sheet is open: navigating would close it
 * and drop its unsaved changes. `ownSheet` names the route of the sheet that waits for the reply.
 */
export function openResult(route: "detail" | "recipeDetail", id: string, ownSheet?: string): void {
  const current = mainRouter()?.currentRoute;
  if (!isModalRoute(current) || (ownSheet && current?.name === ownSheet))
    navigation.navigate(route, { id });
}
