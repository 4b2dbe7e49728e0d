import { basketId } from "../../state/listConstants";
import type { Prefs } from "../../state/types";
import { urlQuery } from "../../utils/urlQuery";
import { isBottomNavPath } from "../routes/bottomNavModules";
import { type CommunityContext, communityContextFromRoute } from "../routes/communityRoute";
import type { RouteName } from "../routes/routeNames";
import type { RouteRecord } from "../routes/routeRecord";

const isRoute = ({ name, route }: RouteRecord, expected: RouteName) =>
  (route?.name ?? name) === expected;

interface ListContext {
  listId: string;
  /** The item whose sub-items are showing. */
  parentId?: string;
}

/** The list that new items are added to on this page. */
export function listContextFromRoute(route: RouteRecord): ListContext | null {
  const { id, itemId } = route.params ?? {};
  if (isRoute(route, "basket")) return { listId: basketId };
  if (!id) return null;
  if (isRoute(route, "detail")) return { listId: id };
  return isRoute(route, "subitems") ? { listId: id, parentId: itemId } : null;
}

/** The map page's query parameters; null on other pages. */
export function mapQueryFromRoute({ path, query = {}, url }: RouteRecord) {
  if (path !== "/map") return null;
  return Object.keys(query).length > 0 ? query : urlQuery(url);
}

/** Whether the map is in shop-picking mode. */
export function isStorePickRoute(route: RouteRecord): boolean {
  const picks = mapQueryFromRoute(route)?.pickStores;
  return picks === "1" || picks === "true";
}

const calendarListIdFromRoute = (route: RouteRecord) =>
  (isRoute(route, "cartCalendar") && route.params?.id) || null;

/** The list whose list/map/calendar switch this page shows. */
export function switchListIdFromRoute(route: RouteRecord): string | null {
  const mapQuery = mapQueryFromRoute(route);
  if (mapQuery) return mapQuery.listId || null;
  if (isRoute(route, "detail") && route.query?.from === "trash") return null;
  const listId = calendarListIdFromRoute(route) ?? listContextFromRoute(route)?.listId;
  return listId && listId !== basketId ? listId : null;
}

export function recipeIdFromRoute(route: RouteRecord): string | null {
  return (isRoute(route, "recipeDetail") && route.params?.id) || null;
}

/** What the bars need to know about the current page. */
export interface PageContext {
  path: string;
  list: ListContext | null;
  switchListId: string | null;
  recipeId: string | null;
  community: CommunityContext | null;
  picksStores: boolean;
  /** The user's own places: not a list's map, the community's or shop picking. */
  isPlainMap: boolean;
  /** The list whose calendar is showing. */
  calendarListId: string | null;
}

export function pageContext(route: RouteRecord): PageContext {
  const { path = "/" } = route;
  const switchListId = switchListIdFromRoute(route);
  const community = communityContextFromRoute(route);
  const picksStores = isStorePickRoute(route);
  return {
    path,
    list: listContextFromRoute(route),
    switchListId,
    recipeId: recipeIdFromRoute(route),
    community,
    picksStores,
    isPlainMap: path === "/map" && !switchListId && !picksStores && !community?.map,
    calendarListId: calendarListIdFromRoute(route),
  };
}

const isBasket = ({ list }: PageContext) => list?.listId === basketId;

/** Pages on which both layouts offer their quick actions. */
const hasQuickActions = (page: PageContext) =>
  isBasket(page) ||
  page.isPlainMap ||
  page.path === "/recipes" ||
  Boolean(page.switchListId || page.recipeId);

export function hasBottomNav(page: PageContext, prefs: Pick<Prefs, "bottomNavModules">): boolean {
  const isTab = !page.picksStores && isBottomNavPath(page.path, prefs);
  return isTab || Boolean(page.community) || hasQuickActions(page);
}

export function hasDock(page: PageContext): boolean {
  return page.path === "/" || page.path === "/calendar" || hasQuickActions(page);
}

/** Pages with the button that imports a receipt, a list or a recipe. */
export function phoneOffersImport({ path, picksStores, switchListId, recipeId }: PageContext) {
  return !picksStores && (path === "/" || Boolean(switchListId || recipeId));
}

export const deskOffersImport = (page: PageContext) => page.path !== "/map" && !isBasket(page);
