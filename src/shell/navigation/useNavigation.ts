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
  openPath,
  replaceSheetWith,
  resetTo,
  returnTo,
  stepBack,
} from "./openPath";
import { previousRoute } from "./routeHistory";

export type Arguments<Name extends RouteName> = RouteArguments<Name, [options?: NavigationOptions]>;

type Path = `/${string}`;
type TargetArguments<Target extends RouteName | Path> = Target extends RouteName
  ? Arguments<Target>
  : [params?: undefined, options?: NavigationOptions];

/** For code outside the screens. */
export const navigation = {
  /** Opens a page, or a sheet over the one that is showing. */
  navigate<Name extends RouteName>(name: Name, ...[params, options]: Arguments<Name>): void {
    const path = pathByName(name, params);
    if (name === "detail") {
      rememberListReturnPath(currentPageRoute(), mainRouter()?.findMatchingRoute(path)?.params.id);
    }
    openPath(path, options);
  },

  /** Opens a sheet in the place of the open one. */
  replaceSheet<Name extends RouteName>(name: Name, ...[params, options]: Arguments<Name>): void {
    replaceSheetWith(pathByName(name, params), options);
  },

  /** Switches the page as the tabs of the bottom navigation do. */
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

  /** One step back, which closes an open sheet, or back to the given address. */
  back(path?: string, options?: NavigationOptions): void {
    stepBack(path, options);
  },

  /** What the back button of a page does: to the page before, or to the one above. */
  up(options?: NavigationOptions): void {
    returnTo(resolveBackPath(), options);
  },

  /** Whether the app itself knows a page before this one. */
  canGoBack: () => previousRoute() !== undefined,

  home(options?: NavigationOptions): void {
    resetTo("/", options);
  },

  /** Opens a page in place of all pages before it. */
  jump<Target extends RouteName | Path>(
    target: Target,
    ...[params, options]: TargetArguments<Target>
  ): void {
    resetTo(toPath(target, params), options);
  },

  /** The same, as a way back: the page that is left does not stay in the history. */
  jumpBack<Target extends RouteName | Path>(
    target: Target,
    ...[params, options]: TargetArguments<Target>
  ): void {
    returnTo(toPath(target, params), options);
  },

  currentPath: () => mainRouter()?.currentRoute.path ?? "/",
  currentName: () => mainRouter()?.currentRoute.name ?? "home",
};

function toPath(target: string, params: unknown): string {
  return target.startsWith("/") ? target : pathByName(target, params);
}

/** Moves through the app by the names of its routes. */
export const useNavigation = () => navigation;
