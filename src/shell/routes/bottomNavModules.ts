import { appStore } from "../../state/appState";
import { prefsAtom, prefsDefaults } from "../../state/prefs";
import type { Prefs } from "../../state/types";
import { buildPath } from "./buildPath";
import { pathWithoutQuery } from "./pathWithoutQuery";
import type { RouteName } from "./routeNames";

/** A page that the user can place in the bottom navigation. */
interface BottomNavModule {
  /** Also the name of the page's route. */
  id: RouteName;
  path: string;
  label: string;
  emoji: string;
  /** Whether the path belongs to the module. */
  match: (path: string) => boolean;
}

function page(id: RouteName, label: string, emoji: string): BottomNavModule {
  const path = buildPath(id);
  return { id, path, label, emoji, match: (shown) => shown === path };
}

/** A module that also matches the paths nested under its own. */
function section(id: RouteName, label: string, emoji: string): BottomNavModule {
  const top = page(id, label, emoji);
  return { ...top, match: (shown) => top.match(shown) || shown.startsWith(`${top.path}/`) };
}

export const bottomNavModules = {
  basket: page("basket", "Seznam", "📋"),
  mapPlaces: page("mapPlaces", "Mapa", "📍"),
  calendar: page("calendar", "Kalendář", "📅"),
  recipes: page("recipes", "Recepty", "🍳"),
  stores: section("stores", "Obchody", "🏪"),
  family: section("family", "Rodina", "👨‍👩‍👧"),
  community: page("community", "Komunita", "👥"),
  trash: section("trash", "Koš", "🗑️"),
  stats: section("stats", "Statistiky", "📊"),
  categories: page("categories", "Kategorie", "🏷️"),
  reminders: section("reminders", "Připomínky", "⏰"),
  notifications: page("notifications", "Notifikace", "🔔"),
  scanner: section("scanner", "Skener", "📷"),
  budget: section("budget", "Rozpočet", "💰"),
  achievements: section("achievements", "Odznaky", "🏆"),
  deals: section("deals", "Slevy", "🏷️"),
  help: section("help", "Pomoc", "❓"),
};

export type BottomNavModuleId = keyof typeof bottomNavModules;

const isModuleId = (id: string): id is BottomNavModuleId => Object.hasOwn(bottomNavModules, id);

/** In the order in which the settings list them. */
export const bottomNavModuleIds = Object.keys(bottomNavModules).filter(isModuleId);

export const maxBottomNavModules = 3;

/** Always the middle tab, and not selectable. */
export const communityTabId: BottomNavModuleId = "community";

type NavPrefs = Pick<Prefs, "bottomNavModules">;

export function chosenBottomNavModules(prefs: NavPrefs): BottomNavModuleId[] {
  const stored = prefs.bottomNavModules;
  const ids = new Set(Array.isArray(stored) ? stored : prefsDefaults.bottomNavModules);
  ids.delete(communityTabId);
  return [...ids].filter(isModuleId).slice(0, maxBottomNavModules);
}

/** The chosen modules, left and right of the middle tab. */
export function splitBottomNavModules(prefs: NavPrefs) {
  const chosen = chosenBottomNavModules(prefs);
  const middle = Math.floor(chosen.length / 2);
  return { left: chosen.slice(0, middle), right: chosen.slice(middle) };
}

/** The bottom navigation from left to right. */
export function tabOrderPaths(prefs: NavPrefs): string[] {
  const { left, right } = splitBottomNavModules(prefs);
  return ["/", ...[...left, communityTabId, ...right].map((id) => bottomNavModules[id].path)];
}

export function currentBottomNavPaths(): string[] {
  return tabOrderPaths(appStore.get(prefsAtom));
}

export function isBottomNavPath(url: string, prefs: NavPrefs): boolean {
  const path = pathWithoutQuery(url);
  const modules = [communityTabId, ...chosenBottomNavModules(prefs)];
  return path === "/" || modules.some((id) => bottomNavModules[id].match(path));
}
