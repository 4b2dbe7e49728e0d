import { buildPath, pathByName } from "../routes/buildPath";
import { isCommunityCatalogRoute } from "../routes/communityRoute";
import { parentRouteName } from "../routes/parentRoutes";
import type { RouteRecord } from "../routes/routeRecord";
import { currentPageRoute } from "./currentPageRoute";
import { listReturnPathFor } from "./listReturnPath";
import { mainRouter } from "./mainView";
import { previousRoute } from "./routeHistory";

/** The fixed back target of a page, used when there is no route history. */
export function backTargetPath(record: RouteRecord | undefined): string | undefined {
  const { query = {}, params = {} } = record ?? {};
  switch (record?.route?.name ?? record?.name) {
    case "detail":
      return query.from === "trash" ? "/trash" : (listReturnPathFor(params.id) ?? "/");
    case "cartCalendar":
      return params.id ? buildPath("detail", params.id) : "/";
    case "mapPlaces":
      return record && mapBackTarget(record);
  }
  return undefined;
}

function mapBackTarget(record: RouteRecord): string | undefined {
  const { query = {}, params = {} } = record;
  const communityId = query.communityId || params.communityId;
  if (communityId) return buildPath("communityDetail", communityId);
  if (isCommunityCatalogRoute(record)) return buildPath("community");
  const listId = query.listId || params.listId;
  return listId ? buildPath("detail", listId) : undefined;
}

/** The target of the top bar's back button. */
export function resolveBackPath(router = mainRouter()): string {
  const previous = previousRoute();
  if (previous) return previous;
  const page = currentPageRoute(router);
  const target = backTargetPath(page);
  if (target) return target;
  const parent = parentRouteName(page?.route?.name ?? page?.name);
  return parent ? pathByName(parent, page?.params) : "/";
}
