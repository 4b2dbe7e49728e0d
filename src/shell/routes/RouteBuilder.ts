import type { Router } from "framework7/types";
import { loadOrReload } from "./chunkReload";
import { desktopV2Pages, findPageLoader, type PageLoader } from "./pageTables";
import type { RouteName } from "./routeNames";

export interface Route extends Router.RouteParameters {
  name: RouteName;
  /** Loads the chunk of the page or sheet. */
  load: PageLoader;
  /** Set for desktop-v2 pages. */
  v2?: boolean;
}

type PageOptions = Router.RouteOptions & Record<string, unknown>;

const openWith =
  (load: PageLoader) =>
  ({ router, resolve, reject }: Router.RouteCallbackCtx) => {
    load().then(
      // A layout change may have destroyed the router in the meantime.
      (module) => (module && router.el ? resolve({ component: module.default }) : reject()),
      () => reject(),
    );
  };

/** Builds the Framework7 routes of one layout. */
export class RouteBuilder {
  private readonly routes: Route[] = [];
  private readonly desktop: boolean;
  private readonly v2: boolean;

  constructor(desktop = false, v2 = false) {
    this.desktop = desktop;
    this.v2 = desktop && v2;
  }

  addRoute(name: RouteName, path: string, page: string, options: PageOptions = {}): this {
    const v2Loader = this.v2 ? desktopV2Pages.get(page) : undefined;
    const load = () => loadOrReload(v2Loader ?? findPageLoader(page, this.desktop));
    this.routes.push({
      name,
      path,
      load,
      ...options,
      ...(v2Loader ? { v2: true } : {}),
      async: openWith(load),
    });
    return this;
  }

  /** Every layout uses the mobile sheets. `RoutedSheet` handles closing, not Framework7. */
  addSheetRoute(name: RouteName, path: string, page: string, options: object = {}): this {
    const load = () => loadOrReload(findPageLoader(page, false), page);
    // Framework7's types describe an older signature of "async".
    const sheet: object = {
      containerEl: ".app",
      backdrop: true,
      closeByBackdropClick: false,
      closeOnEscape: false,
      swipeToClose: false,
      ...options,
      async: openWith(load),
    };
    this.routes.push({ name, path, load, sheet });
    return this;
  }

  build(): Route[] {
    return [...this.routes];
  }
}
