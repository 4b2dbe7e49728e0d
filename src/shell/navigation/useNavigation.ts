import { currentBottomNavPaths } from "../routes/bottomNavModules";
import { pathByName, type RouteArguments } from "../routes/buildPath";
import { pathWithoutQuery } from "../routes/pathWithoutQuery";
import type { RouteName } from "../routes/routeNames";
import { resolveBackPath } from "./backTarget";
import { currentPageRoute } from "./currentPageRoute";
import { rememberListReturnPath } from "./listReturnPath";
import { mainRouter } from "./mainView";
import {
  type NavigationOptions,
  navigateReset,
  openPath,
  replaceSheetWith,
  resetToPath,
  stepBack,
} from "./openPath";
import { previousRoute } from "./routeHistory";

export type Arguments<Name extends RouteName> = RouteArguments<Name, [options?: NavigationOptions]>;

type Path = `/${string}`;
type TargetArguments<Target extends RouteName | Path> = Target extends RouteName
  ? Arguments<Target>
  : [params?: undefined, options?: NavigationOptions];

/** `useNavigation` for code outside components. */
export const navigation = {
  /** Opens a page, or a sheet over the current page. */
  navigate<Name extends RouteName>(name: Name, ...[params, options]: Arguments<Name>): void {
    const path = pathByName(name, params);
    if (name === "detail") {
      rememberListReturnPath(currentPageRoute(), mainRouter()?.findMatchingRoute(path)?.params.id);
    }
    openPath(path, options);
  },

  /** Replaces the open sheet with another. */
  replaceSheet<Name extends RouteName>(name: Name, ...[params, options]: Arguments<Name>): void {
    replaceSheetWith(pathByName(name, params), options);
  },

  /** Switches pages like a bottom navigation tab, without adding a history entry. */
  tab<Name extends RouteName>(name: Name, ...[params, options]: Arguments<Name>): void {
    const path = pathByName(name, params);
    const target = pathWithoutQuery(path);
    const current = mainRouter()?.currentRoute.path;
    if (target === current) return;
    const order = currentBottomNavPaths();
    const position = order.indexOf(target);
    const isLeft = position >= 0 && position < order.indexOf(current ?? "");
    openPath(path, {
      transition: isLeft ? "kvelo-tab-back" : "kvelo-tab-fwd",
      clearPreviousHistory: true,
      replaceState: true,
      ...options,
    });
  },

  /** Goes back one step, which closes an open sheet, or back to the given path. */
  back: (path?: string, options?: NavigationOptions) => stepBack(path, options),

  /** The top bar's back button: goes to the previous page, else to the parent page. */
  up: (options?: NavigationOptions) => resetToPath(resolveBackPath(), options),

  /** Whether the route history has a previous page. */
  canGoBack: () => previousRoute() !== undefined,

  home(options?: NavigationOptions): void {
    navigateReset("/", options);
  },

  /** Opens a page and clears the page stack. */
  jump<Target extends RouteName | Path>(
    target: Target,
    ...[params, options]: TargetArguments<Target>
  ): void {
    navigateReset(toPath(target, params), options);
  },

  /** Like `jump`, but drops the current page from the route history. */
  jumpBack<Target extends RouteName | Path>(
    target: Target,
    ...[params, options]: TargetArguments<Target>
  ): Promise<void> {
    return resetToPath(toPath(target, params), options);
  },

  currentPath: () => mainRouter()?.currentRoute.path ?? "/",
  currentName: () => mainRouter()?.currentRoute.name ?? "home",
};

function toPath(target: string, params: unknown): string {
  return target.startsWith("/") ? target : pathByName(target, params);
}

/** Navigation by route name. */
export const useNavigation = () => navigation;
