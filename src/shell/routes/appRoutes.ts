/*
 * Holds the table of the app's routes and answers questions about it. appRoutes feeds the rows to
 * a RouteBuilder, as pages or as sheets. The lookups below match a path against the same rows in
 * the same order, so they depend on the table's order just as the router does. pageUnderSheet uses
 * them to find a page for a sheet that was opened directly by its URL.
 */
import { isNativeApp } from "../../native/platform";
import type { RouteBuilder } from "./RouteBuilder";
import type { RouteName } from "./routeNames";

/**
 * The kind decides how the row is registered, and page is the key by which RouteBuilder finds the
 * loader. Neither name nor page has to be unique: cycleSettings has two paths, and ItemDetailPage
 * serves both sheets and a page.
 */
type RouteRow = [kind: "page" | "sheet", name: RouteName, path: string, page: string];

/**
 * All routes. The router takes the first match, so literal paths come before the patterns that
 * would also match them.
 */
const commonRoutes: RouteRow[] = [
  ["page", "home", "/", "HomePage"],
  ["sheet", "newList", "/list/new", "NewListPage"],
  ["sheet", "importList", "/import", "ImportListPage"],
  ["sheet", "folderNew", "/folder/new", "FolderPage"],
  ["sheet", "folderEdit", "/folder/:id/edit", "FolderPage"],
  ["sheet", "itemDetail", "/list/:id/item/:itemId/edit", "ItemDetailPage"],
  ["page", "itemDetailPage", "/list/:id/item/:itemId/detail", "ItemDetailPage"],
  ["sheet", "addSubItem", "/list/:id/item/:itemId/add", "ItemDetailPage"],
  ["sheet", "addItem", "/list/:id/add", "ItemDetailPage"],
  ["sheet", "listEdit", "/list/:id/edit", "EditListPage"],
  ["sheet", "listMenu", "/list/:id/menu", "ListMenuPage"],
  ["sheet", "listSort", "/list/:id/sort", "ListSortPage"],
  ["sheet", "listExport", "/list/:id/export", "ListExportPage"],
  ["sheet", "listActivity", "/list/:id/activity", "ListActivityPage"],
  ["sheet", "listItemHistory", "/list/:id/history", "ListItemHistoryPage"],
  ["sheet", "listPublish", "/list/:id/publish", "ListPublishPage"],
  ["sheet", "shareList", "/list/:id/share", "ShareListPage"],
  ["sheet", "recipeExport", "/recipes/:id/export", "RecipeExportPage"],
  ["page", "sharePreview", "/s/:token", "SharePreviewPage"],
  ["page", "subitems", "/list/:id/item/:itemId", "SubItemsPage"],
  ["page", "cartCalendar", "/list/:id/calendar", "CartCalendarPage"],
  ["page", "detail", "/list/:id", "DetailPage"],
  ["sheet", "storeNew", "/stores/new", "EditStorePage"],
  ["sheet", "storeEdit", "/stores/:id", "StoreEditPage"],
  ["sheet", "mapPlaceNew", "/map/place/new", "MapPlaceEditPage"],
  ["sheet", "mapPlaceEdit", "/map/place/:id", "MapPlaceEditPage"],
  ["sheet", "mapCategoryNew", "/map/category/new", "MapCategoryEditPage"],
  ["sheet", "importMapPlaces", "/map/import", "ImportMapPlacesPage"],
  ["sheet", "shareMap", "/map/share/link", "ShareListPage"],
  ["sheet", "mapShare", "/map/share", "MapSharePage"],
  ["page", "mapPlaces", "/map", "MapPlacesPage"],
  ["sheet", "reminderNew", "/reminders/new", "NewReminderPage"],
  ["sheet", "budgetEdit", "/budget/edit", "EditBudgetPage"],
  ["sheet", "cartCategoryPick", "/categories/pick", "CartCategoryPickPage"],
  ["sheet", "categoryNew", "/categories/new", "CategoryEditPage"],
  ["sheet", "categoryEdit", "/categories/:categoryKey/edit", "CategoryEditPage"],
  ["sheet", "avatarPicker", "/profile/avatar", "AvatarPickerPage"],
  ["page", "basket", "/basket", "BasketPage"],
  ["page", "baskets", "/baskets", "BasketsPage"],
  ["page", "history", "/history", "HistoryPage"],
  ["page", "trash", "/trash", "TrashPage"],
  ["page", "favorites", "/favorites", "FavoritesPage"],
  ["page", "settings", "/settings", "SettingsPage"],
  ["page", "stats", "/stats", "StatsPage"],
  ["page", "categories", "/categories", "CategoriesPage"],
  ["sheet", "recipeNew", "/recipes/new", "NewRecipePage"],
  ["sheet", "recipeEdit", "/recipes/:id/edit", "EditRecipePage"],
  ["sheet", "recipeMenu", "/recipes/:id/menu", "RecipeMenuPage"],
  ["sheet", "recipeRow", "/recipes/:id/row/:kind/:rowId", "RecipeRowPage"],
  ["page", "recipeVoice", "/recipes/voice", "RecipeVoicePage"],
  ["page", "recipeDetail", "/recipes/:id", "RecipeDetailPage"],
  ["page", "recipes", "/recipes", "RecipesPage"],
  ["page", "stores", "/stores", "StoresPage"],
  ["page", "budget", "/budget", "BudgetPage"],
  ["page", "reminders", "/reminders", "RemindersPage"],
  ["page", "profile", "/profile", "ProfilePage"],
  ["sheet", "familyNew", "/family/new", "NewFamilyPage"],
  ["page", "family", "/family", "FamilyPage"],
  ["page", "communityRules", "/community/rules", "CommunityRulesPage"],
  ["sheet", "communityMenu", "/community/:id/menu", "CommunityMenuPage"],
  ["page", "communityDetail", "/community/:id", "CommunityDetailPage"],
  ["page", "community", "/community", "CommunityPage"],
  ["page", "editProfile", "/profile/edit", "EditProfilePage"],
  ["page", "notifications", "/notifications", "NotificationsPage"],
  ["page", "notificationSettings", "/settings/notifications", "NotificationSettingsPage"],
  ["page", "bottomNavSettings", "/settings/bottom-nav", "BottomNavSettingsPage"],
  ["page", "checkStagesSettings", "/settings/check-stages", "CheckStagesPage"],
  ["page", "cycleSettings", "/profile/cycle", "CycleSettingsPage"],
  ["page", "cycleSettings", "/settings/cycle", "CycleSettingsPage"],
  ["page", "localModeSettings", "/profile/local-mode", "LocalModeSettingsPage"],
  ["page", "deals", "/deals", "DealsPage"],
  ["page", "calendar", "/calendar", "CalendarPage"],
  ["page", "scanner", "/scanner", "ScannerPage"],
  ["page", "voice", "/voice", "VoiceCapturePage"],
  ["page", "achievements", "/achievements", "AchievementsPage"],
  ["page", "help", "/help", "HelpPage"],
  ["page", "admin", "/admin", "AdminPage"],
  ["page", "privacy", "/privacy", "PrivacyPage"],
  ["page", "terms", "/terms", "TermsPage"],
];

/**
 * These rows are appended after the common ones, so a common pattern that matched their path would
 * win.
 */
const nativeOnlyRoutes: RouteRow[] = [
  ["page", "googleCalendarSettings", "/settings/google-calendar", "GoogleCalendarSettingsPage"],
];

/**
 * A function, so the platform is checked on each use and not once at import. Outside the native
 * app a native-only path has no kind, and routeKindOf returns undefined for it.
 */
const routeTable = () => (isNativeApp() ? [...commonRoutes, ...nativeOnlyRoutes] : commonRoutes);

/** Framework7's fade, which our stylesheet turns into a short slide. */
const pageTransition = { transition: "f7-fade" };

/**
 * Has the shape of RoutingProvider's routeBuilder prop and, as a module-level function, a stable
 * identity, so it doesn't defeat the memo there.
 */
export function appRoutes(routes: RouteBuilder): void {
  for (const [kind, name, path, page] of routeTable()) {
    // Only pages get the transition; sheets are registered with the defaults of addSheetRoute.
    if (kind === "page") routes.addRoute(name, path, page, pageTransition);
    else routes.addSheetRoute(name, path, page);
  }
}

/**
 * Each parameter stands for exactly one non-empty segment, and a trailing slash is allowed:
 * "/list/:id" becomes ^/list/[^/]+/?$, which matches "/list/7" and "/list/7/" but not
 * "/list/7/edit". The rest of the pattern goes into the expression unescaped, so route paths must
 * not contain characters with a special meaning there, such as a dot.
 */
const fits = (path: string, pattern: string) =>
  new RegExp(`^${pattern.replaceAll(/:\w+/g, "[^/]+")}/?$`).test(path);

/** Undefined for a path that no route matches. */
export const routeKindOf = (path: string) =>
  routeTable().find(([, , pattern]) => fits(path, pattern))?.[0];

/** The page to show under a sheet when the app starts at the sheet's URL. */
export function pageUnderSheet(path: string): string | undefined {
  // A page needs nothing under it, and an unknown path has no kind, so both give undefined.
  // "/stores/new" counts as a sheet because its literal row is found first.
  if (routeKindOf(path) !== "sheet") return undefined;
  // An item's own path shows its sub-items; its editor belongs over the list.
  let page = path.replace(/\/item\/[^/]+\/edit\/?$/, "");
  // Drops the last segment until a page matches, skipping parents that are sheets or no route at
  // all. "/map/share/link" passes the sheet "/map/share" and ends at "/map"; "/folder/4/edit"
  // passes "/folder/4" and "/folder", which match nothing, and ends at "/". An item's
  // "/list/7/item/3/add" stops at its sub-items, "/list/7/item/3". The loop ends because the empty
  // string is replaced by "/", which must therefore remain a page in the table.
  while (routeKindOf(page) !== "page") page = page.slice(0, page.lastIndexOf("/")) || "/";
  return page;
}
