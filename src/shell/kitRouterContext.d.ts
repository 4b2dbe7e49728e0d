/** What the kit tells the components of a page about its route, shipped without types. */
declare module "framework7-react/shared/router-context.js" {
  import type { Router } from "framework7/types";
  import type { Context } from "react";

  export const RouterContext: Context<{
    route: Router.Route | null;
    router: Router.Router | null;
  }>;
}
