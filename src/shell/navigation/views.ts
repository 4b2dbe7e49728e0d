import type { CommunityContext } from "../routes/communityRoute";
import type { PageContext } from "./pageContext";

/** The views that a page's segmented control switches between. */
export type Views =
  | { of: "list"; listId: string; shown: "list" | "map" | "calendar" }
  | { of: "recipe" }
  | { of: "map" }
  | ({ of: "community" } & CommunityContext);

/** In the mobile layout the view switch replaces the tabs. */
export function phoneViews(page: PageContext): Views | null {
  const { path, switchListId: listId, calendarListId, recipeId, community } = page;
  if (listId) {
    const shown = path === "/map" ? "map" : calendarListId ? "calendar" : "list";
    return { of: "list", listId, shown };
  }
  if (recipeId) return { of: "recipe" };
  if (community) return { of: "community", ...community };
  return page.isPlainMap ? { of: "map" } : null;
}

/** On a desktop, list pages render their own view switch. */
export function deskViews(page: PageContext): Views | null {
  const { path, switchListId, calendarListId, recipeId, community, picksStores } = page;
  if (picksStores) return null;
  if (community) return { of: "community", ...community };
  if (calendarListId) return { of: "list", listId: calendarListId, shown: "calendar" };
  if (path !== "/map") return recipeId ? { of: "recipe" } : null;
  return switchListId ? { of: "list", listId: switchListId, shown: "map" } : { of: "map" };
}
