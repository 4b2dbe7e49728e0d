/*
 * Inlined in the head, this runs before the bundle loads and sets up what the first paint and the
 * first request need. The app reads all of it again by the same rules.
 */
import { isNativeApp } from "./native/platform";
import { openListInApp } from "./sharing/openInApp";
import { listTokenOfPath } from "./sharing/pendingLinks";
import { replaceBlockedStorage } from "./utils/blockedStorage";
import { chosenDesktopV2, desktopQuery } from "./utils/desktopChoice";

declare global {
  interface Window {
    /** The identity server's answer, fetched before its client has loaded; null without a network. */
    __zelvioOidcDiscovery?: { url: string; response: Promise<Response | null> };
  }
}

const page = document.documentElement;

function fetchDiscovery(): void {
  const server = import.meta.env.VITE_IDENTITY_PROXY;
  if (!server) return;
  const url = `${server}/.well-known/openid-configuration`;
  window.__zelvioOidcDiscovery = { url, response: fetch(url).catch(() => null) };
}

function setTheme(): void {
  page.dataset.theme = "glass";
  const stored = localStorage.getItem("kvelo_v1") ?? "";
  // Parsing the whole state would delay a slow phone's first paint by 100 ms.
  const theme = /"theme":"(\w+)"/.exec(stored)?.[1];
  if (theme && stored.endsWith("}")) page.dataset.theme = theme;
}

function markRepeatedStart(): void {
  if (sessionStorage.getItem("zelvio_booted")) page.dataset.booted = "1";
  else sessionStorage.setItem("zelvio_booted", "1");
}

function dropWithdrawnKey(): void {
  localStorage.removeItem("zelvio_mobile_v2");
}

function setDesktopClasses(): void {
  if (isNativeApp() || !matchMedia(desktopQuery).matches) return;
  page.classList.add("is-desktop");
  if (!chosenDesktopV2()) return;
  page.classList.add("ds-v2");
  page.dataset.theme = "light";
}

function openSharedListInApp(): void {
  const webOrigin = import.meta.env.VITE_PUBLIC_WEB_ORIGIN || location.origin;
  const applicationId = import.meta.env.VITE_ANDROID_APP_ID ?? "";
  const token = listTokenOfPath(location.pathname);
  if (token) openListInApp(token, { webHost: new URL(webOrigin).host, applicationId });
}

for (const step of [
  replaceBlockedStorage,
  fetchDiscovery,
  setTheme,
  markRepeatedStart,
  dropWithdrawnKey,
  setDesktopClasses,
  openSharedListInApp,
]) {
  try {
    step();
  } catch {
    // The page starts without this step.
  }
}
