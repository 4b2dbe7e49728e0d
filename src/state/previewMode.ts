import { buildConfig } from "./buildConfig";

const tokenKey = "zelvio_preview_token";

/** Sent instead of the Authorization header. */
export const previewTokenHeader = "X-Preview-Token";

/** Where the server hands out preview links. */
export const previewPagePath = "/nahled";

export function getPreviewToken(): string | null {
  return typeof window === "undefined" ? null : sessionStorage.getItem(tokenKey) || null;
}

/** Whether this tab shows the account of a preview link, without signing in or storing anything. */
export function isPreviewMode(): boolean {
  return getPreviewToken() !== null;
}

/** Ends the preview with the next page load. */
export function clearPreviewToken(): void {
  sessionStorage.removeItem(tokenKey);
}

/** For a link that doesn't work: this page's tree is in memory only, so the app reloads. */
export function leavePreview(): void {
  clearPreviewToken();
  location.replace("/");
}

export function isTestHost(): boolean {
  return location.hostname === buildConfig.TEST_HOST;
}

function captureToken(): void {
  const match =
    /^\/p\/([a-z0-9]{16,64})\/?$/i.exec(location.pathname) ??
    /\/p\/([a-z0-9]{16,64})(?![\w-])/i.exec(location.hash);
  if (!match?.[1]) return;
  sessionStorage.setItem(tokenKey, match[1]);
  history.replaceState(history.state, "", "/");
}

// At import time, because `appStateAtom` chooses its storage once, when it is created.
if (typeof window !== "undefined") captureToken();
