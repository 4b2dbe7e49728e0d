/** The first address of the main view: a list share link if there is one, else home. */
export function initialRouteUrl(signedOut: boolean): string {
  const inPath = /^\/s\/[a-z0-9]{16,64}\/?$/i.exec(location.pathname);
  if (inPath) return inPath[0].replace(/\/$/, "");
  const inHash = /\/s\/[a-z0-9]{16,64}/i.exec(location.hash);
  if (inHash) return inHash[0];
  const pending = signedOut ? sessionStorage.getItem("zelvio_share_token") : null;
  return pending ? `/s/${pending}` : "/";
}
