import { listTokenOfPage, shareTokenKey } from "../../../sharing/pendingLinks";

/** The main view's initial URL: a list share link if there is one, else home. */
export function initialRouteUrl(signedOut: boolean): string {
  const token =
    listTokenOfPage(location) ?? (signedOut ? sessionStorage.getItem(shareTokenKey) : null);
  return token ? `/s/${token}` : "/";
}
