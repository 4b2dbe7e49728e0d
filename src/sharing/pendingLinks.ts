import { isNativeApp } from "../native/platform";

/*
 * The token of a share link or invitation waits in sessionStorage until it can be accepted. Each
 * event fires when its key is set or cleared. In the native app, localStorage has a copy with its time:
 * Android may end the app while its user registers, and sessionStorage goes with the process.
 */
export const shareTokenKey = "zelvio_share_token";
export const shareTokenEvent = "zelvio-share-token";
export const recipeShareTokenKey = "zelvio_recipe_share_token";
export const recipeShareTokenEvent = "zelvio-recipe-share-token";
export const mapShareTokenKey = "zelvio_map_share_token";
export const mapShareTokenEvent = "zelvio-map-share-token";
export const familyInviteKey = "zelvio_family_invite";
export const familyInviteEvent = "zelvio-family-invite";

/** Long enough for a registration. A guest's old link must not open at each start. */
const copyMs = 24 * 60 * 60 * 1000;

interface LinkKind {
  pattern: string;
  key: string;
  event: string;
}

const listLink: LinkKind = {
  pattern: "/s/([a-z0-9]{16,64})",
  key: shareTokenKey,
  event: shareTokenEvent,
};
const recipeLink: LinkKind = {
  pattern: "/r/([a-z0-9]{16,64})",
  key: recipeShareTokenKey,
  event: recipeShareTokenEvent,
};
const mapLink: LinkKind = {
  pattern: "/m/([a-z0-9]{16,64})",
  key: mapShareTokenKey,
  event: mapShareTokenEvent,
};
const familyLink: LinkKind = {
  pattern: "/f/([a-z0-9]{4}-[a-z0-9]{4})",
  key: familyInviteKey,
  event: familyInviteEvent,
};

export const linkKinds = { list: listLink, recipe: recipeLink, map: mapLink, family: familyLink };
export type LinkName = keyof typeof linkKinds;

const allKinds = Object.values(linkKinds);

/** Whether any link waits to be accepted, and the events that change the answer. */
export const pendingLinks = {
  isPending: () => allKinds.some(({ key }) => sessionStorage.getItem(key)),
  events: allKinds.map(({ event }) => event),
};

export const pendingValue = (name: LinkName) => sessionStorage.getItem(linkKinds[name].key);

/** Clears the pending value, unless a newer link has replaced it. */
export function clearPendingLink(name: LinkName, value: string): void {
  if (pendingValue(name) !== value) return;
  sessionStorage.removeItem(linkKinds[name].key);
  localStorage.removeItem(linkKinds[name].key);
  dispatchEvent(new Event(linkKinds[name].event));
}

export const shareLinkPath = (token: string) => `/s/${token}` as const;

function valueIn(url: string, { pattern }: LinkKind): string | undefined {
  return new RegExp(pattern, "i").exec(url)?.[1];
}

function valueOfPath(path: string, { pattern }: LinkKind): string | undefined {
  return new RegExp(`^${pattern}/?$`, "i").exec(path)?.[1];
}

function keep({ key, event }: LinkKind, value: string | undefined): void {
  if (!value) return;
  const token = key === familyInviteKey ? value.toUpperCase() : value;
  sessionStorage.setItem(key, token);
  if (isNativeApp()) keepCopy(key, token);
  dispatchEvent(new Event(event));
}

function keepCopy(key: string, token: string): void {
  try {
    localStorage.setItem(key, `${token} ${Date.now()}`);
  } catch {
    // The storage is full.
  }
}

/** Restores the links that were pending when Android ended the app. */
export function restorePendingLinks(): void {
  for (const { key } of allKinds) {
    const [token, keptAt] = localStorage.getItem(key)?.split(" ") ?? [];
    if (!token) continue;
    if (Date.now() - Number(keptAt) < copyMs) sessionStorage.setItem(key, token);
    else localStorage.removeItem(key);
  }
}

/** Stores the tokens of a URL that opened the native app. It may hold several. */
export function keepLinks(url: string): void {
  for (const kind of allKinds) keep(kind, valueIn(url, kind));
}

export function keepListLink(url: string): void {
  keep(listLink, valueIn(url, listLink));
}

export function listTokenOfPath(path: string): string | undefined {
  return valueOfPath(path, listLink);
}

/** The list token in the page's URL, in its path or after "#!". */
export function listTokenOfPage({ pathname, hash }: Location): string | undefined {
  return listTokenOfPath(pathname) ?? valueIn(hash, listLink);
}

export function hasPendingShareToken(): boolean {
  return Boolean(sessionStorage.getItem(shareTokenKey) || listTokenOfPage(location));
}

/** Before the router has a route, the page's URL or a pending token decides. */
export function isShareLinkRoute(path: string | undefined): boolean {
  return path ? listTokenOfPath(path) !== undefined : hasPendingShareToken();
}

/** Stores the token of the page's URL and resets the URL, except for a list, which has a preview page. */
export function keepPageLink(): void {
  keep(listLink, listTokenOfPage(location));
  for (const kind of [recipeLink, mapLink, familyLink]) {
    const value = valueOfPath(location.pathname, kind);
    if (!value) continue;
    keep(kind, value);
    history.replaceState(history.state, "", "/");
  }
}
