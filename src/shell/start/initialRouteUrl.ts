import { listTokenOfPage, shareTokenKey } from "../../sharing/pendingLinks";

/** The first address of the main view: a list share link if there is one, else home. */
export function initialRouteUrl(signedOut: boolean): string {
  const token =
    listTokenOfPage(location) ?? (signedOut ? sessionStorage.getItem(shareTokenKey) : null);
  if (!token) return "/";
  const url = `/s/${token}`;
  // The kit starts from the page's own address, whatever the view is told.
  if (!location.href.includes(url)) history.replaceState(null, "", `#!${url}`);
  return url;
}
