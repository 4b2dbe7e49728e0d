import { listTokenOfPath } from "./pendingLinks";

const shareAppTriedKey = "zelvio_share_app_tried";

/**
 * Hands a shared list that an Android phone's browser opened over to the installed app, once for
 * each list in a tab. A phone without the app comes back to the page with "web=1".
 */
export function openListInApp(webHost: string, applicationId: string): void {
  const token = listTokenOfPath(location.pathname);
  const stays =
    !applicationId ||
    !/android/i.test(navigator.userAgent) ||
    navigator.userAgent.includes("; wv)") ||
    location.hostname === "localhost" ||
    !token ||
    new URLSearchParams(location.search).get("web") === "1" ||
    sessionStorage.getItem(shareAppTriedKey) === token;
  if (stays) return;
  sessionStorage.setItem(shareAppTriedKey, token);
  const fallback = encodeURIComponent(`${location.origin}/s/${token}?web=1`);
  location.href = `intent://${webHost}/s/${token}#Intent;scheme=https;package=${applicationId};S.browser_fallback_url=${fallback};end`;
}
