import { shareLinkPath } from "./pendingLinks";

const shareAppTriedKey = "zelvio_share_app_tried";

interface InstalledApp {
  webHost: string;
  applicationId: string;
}

/** Only the browser of an Android phone can start the app, and only from a public host. */
export function canOpenApp({ applicationId }: InstalledApp): boolean {
  const { userAgent } = navigator;
  const isBrowser = /android/i.test(userAgent) && !userAgent.includes("; wv)");
  return Boolean(applicationId) && isBrowser && location.hostname !== "localhost";
}

/**
 * Hands a shared list over to the installed app, once for each list in a tab unless forced, and
 * tells whether it did. A phone without the app comes back to the page with "web=1". The token goes
 * into an intent URL, so it must have passed `listTokenOfPath`.
 */
export function openListInApp(token: string, app: InstalledApp, forced = false): boolean {
  const query = new URLSearchParams(location.search);
  if (!canOpenApp(app)) return false;
  const wasTried = query.get("web") === "1" || sessionStorage.getItem(shareAppTriedKey) === token;
  if (wasTried && !forced) return false;
  sessionStorage.setItem(shareAppTriedKey, token);
  query.set("web", "1");
  const path = shareLinkPath(token);
  const fallback = encodeURIComponent(`${location.origin}${path}?${query}`);
  location.href = `intent://${app.webHost}${path}#Intent;scheme=https;package=${app.applicationId};S.browser_fallback_url=${fallback};end`;
  return true;
}
