import { appStore } from "../../state/appState";
import { basketId } from "../../state/listConstants";
import { prefsAtom } from "../../state/prefs";
import { buildQueryString } from "./queryString";

type Id = string | { id: string };
type List = { listId: string } | { id: string };
type Item = { listId: string; itemId: string };
/** The list, and in it the parent item, that a new category is for. */
type CategoryTarget = { listId?: string; parentId?: string };
type Coordinate = number | string | null;
type Place = { name?: string; addr?: string; lat?: Coordinate; lng?: Coordinate };

const idOf = (id: Id) => (typeof id === "string" ? id : id.id);
const listIdOf = (list: List) => ("listId" in list ? list.listId : list.id);

/** Escapes each value: the key of a category may hold a slash. */
const path = (texts: TemplateStringsArray, ...values: string[]) =>
  String.raw({ raw: texts }, ...values.map(encodeURIComponent));

const withQuery = (base: string, query: string) => (query ? `${base}?${query}` : base);

function detailPath(list: string | { id: string; from?: string }): string {
  const id = idOf(list);
  if (id === basketId) return "/basket";
  const fromTrash = typeof list === "object" && list.from === "trash";
  return withQuery(path`/list/${id}`, fromTrash ? "from=trash" : "");
}

/** The item editor sheet. */
export const itemEditPath = ({ listId, itemId }: Item) => path`/list/${listId}/item/${itemId}/edit`;

const itemPagePath = ({ listId, itemId }: Item) => path`/list/${listId}/item/${itemId}/detail`;

/** An item opens as a sheet or as a page, depending on the current preference. */
export function itemDetailPath(item: Item): string {
  const asPage = appStore.get(prefsAtom).itemDetailView === "page";
  return asPage ? itemPagePath(item) : itemEditPath(item);
}

type NewItem = List &
  Place & { categoryId?: string; label?: string; type?: string; category?: string };

function addItemPath({ categoryId, label, type, category, ...item }: NewItem): string {
  const { name, addr, lat, lng } = item;
  const query = buildQueryString({ name, addr, lat, lng, categoryId, label, type, category });
  return withQuery(path`/list/${listIdOf(item)}/add`, query);
}

interface MapQuery extends Place {
  listId?: string;
  pickStores?: boolean;
  communityId?: string;
  communityCatalog?: boolean;
}

function mapPath({ lat, lng, name, addr, ...lists }: MapQuery = {}): string {
  const query = new URLSearchParams();
  if (lists.listId) query.set("listId", lists.listId);
  if (lists.pickStores) query.set("pickStores", "1");
  if (lists.communityId) query.set("communityId", lists.communityId);
  if (lists.communityCatalog) query.set("communityCatalog", "1");
  const isGiven = (value?: Coordinate) => value != null && value !== "";
  if (isGiven(lat) && isGiven(lng)) {
    query.set("lat", String(lat));
    query.set("lng", String(lng));
    if (name) query.set("name", name);
    if (addr) query.set("addr", addr);
  }
  return withQuery("/map", query.toString());
}

const categoryTargetQuery = ({ listId, parentId }: CategoryTarget = {}) =>
  listId ? buildQueryString({ listId, parentId }) : "";

/** The path, or path builder, of every route name. */
export const routePaths = {
  home: "/",
  detail: detailPath,
  cartCalendar: (id: Id) => path`/list/${idOf(id)}/calendar`,
  calendar: "/calendar",
  subitems: ({ listId, itemId }: Item) => path`/list/${listId}/item/${itemId}`,
  itemDetail: itemDetailPath,
  itemDetailPage: itemPagePath,
  newList: "/list/new",
  folderNew: "/folder/new",
  folderEdit: ({ id }: { id: string }) => path`/folder/${id}/edit`,
  addItem: addItemPath,
  addSubItem: ({ listId, itemId, category }: Item & { category?: string }) =>
    withQuery(path`/list/${listId}/item/${itemId}/add`, buildQueryString({ category })),
  listEdit: (list: List) => path`/list/${listIdOf(list)}/edit`,
  listMenu: (list: List) => path`/list/${listIdOf(list)}/menu`,
  listSort: (list: List) => path`/list/${listIdOf(list)}/sort`,
  listExport: (list: List) => path`/list/${listIdOf(list)}/export`,
  listActivity: (list: List) => path`/list/${listIdOf(list)}/activity`,
  listItemHistory: (list: List) => path`/list/${listIdOf(list)}/history`,
  listPublish: (list: List) => path`/list/${listIdOf(list)}/publish`,
  shareList: ({ url, ...list }: List & { url?: string }) =>
    withQuery(path`/list/${listIdOf(list)}/share`, buildQueryString({ url })),
  // Share previews and the admin page are opened by URL only.
  sharePreview: "/",
  admin: "/",
  importList: ({ recipeId }: { recipeId?: string } = {}) =>
    withQuery("/import", buildQueryString({ recipeId })),
  importMapPlaces: "/map/import",
  recipeExport: (id: Id) => path`/recipes/${idOf(id)}/export`,
  storeNew: ({
    name,
    addr,
    category,
    lat,
    lng,
    listId,
  }: Place & { category?: string; listId?: string } = {}) =>
    withQuery("/stores/new", buildQueryString({ name, addr, category, lat, lng, listId })),
  storeEdit: (id: Id) => path`/stores/${idOf(id)}`,
  mapPlaces: mapPath,
  mapPlaceEdit: (id: Id) => path`/map/place/${idOf(id)}`,
  mapPlaceNew: ({ name, addr, symbol, lat, lng }: Place & { symbol?: string } = {}) =>
    withQuery("/map/place/new", buildQueryString({ name, addr, symbol, lat, lng })),
  mapCategoryNew: "/map/category/new",
  mapShare: "/map/share",
  shareMap: ({ url }: { url?: string } = {}) =>
    withQuery("/map/share/link", buildQueryString({ url })),
  reminderNew: "/reminders/new",
  budgetEdit: "/budget/edit",
  categoryNew: (target?: CategoryTarget) =>
    withQuery("/categories/new", categoryTargetQuery(target)),
  categoryEdit: ({ key }: { key: string }) => path`/categories/${key}/edit`,
  cartCategoryPick: (target?: CategoryTarget) =>
    withQuery("/categories/pick", categoryTargetQuery(target)),
  avatarPicker: "/profile/avatar",
  basket: "/basket",
  baskets: "/baskets",
  history: "/history",
  trash: "/trash",
  favorites: "/favorites",
  settings: ({ section }: { section?: string } = {}) =>
    withQuery("/settings", buildQueryString({ section })),
  stats: "/stats",
  categories: "/categories",
  recipes: "/recipes",
  recipeDetail: (id: Id) => path`/recipes/${idOf(id)}`,
  recipeNew: "/recipes/new",
  recipeEdit: (id: Id) => path`/recipes/${idOf(id)}/edit`,
  recipeMenu: (id: Id) => path`/recipes/${idOf(id)}/menu`,
  recipeVoice: "/recipes/voice",
  recipeRow: ({ id, kind, rowId }: { id: string; kind: string; rowId?: string }) =>
    path`/recipes/${id}/row/${kind}/${rowId || "new"}`,
  stores: "/stores",
  budget: "/budget",
  reminders: "/reminders",
  profile: "/profile",
  family: "/family",
  familyNew: "/family/new",
  community: "/community",
  communityDetail: (id: Id) => path`/community/${idOf(id)}`,
  communityMenu: (id: Id) => path`/community/${idOf(id)}/menu`,
  communityRules: "/community/rules",
  editProfile: "/profile/edit",
  notifications: "/notifications",
  notificationSettings: "/settings/notifications",
  bottomNavSettings: "/settings/bottom-nav",
  checkStagesSettings: "/settings/check-stages",
  cycleSettings: "/profile/cycle",
  googleCalendarSettings: "/settings/google-calendar",
  localModeSettings: "/profile/local-mode",
  deals: "/deals",
  scanner: "/scanner",
  voice: ({ listId }: { listId?: string } = {}) =>
    withQuery("/voice", buildQueryString({ listId })),
  achievements: "/achievements",
  help: "/help",
  privacy: "/privacy",
  terms: "/terms",
};
