/*
 * What a link that people send each other carries waits in session storage until the hook that
 * accepts it can do so. Each event says that a value came or went.
 */
export const shareTokenKey = "zelvio_share_token";
export const shareTokenEvent = "zelvio-share-token";
export const recipeShareTokenKey = "zelvio_recipe_share_token";
export const recipeShareTokenEvent = "zelvio-recipe-share-token";
export const mapShareTokenKey = "zelvio_map_share_token";
export const mapShareTokenEvent = "zelvio-map-share-token";
export const familyInviteKey = "zelvio_family_invite";
export const familyInviteEvent = "zelvio-family-invite";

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

/** Ends the wait of this value. Another link that has taken its place meanwhile stays. */
export function clearPendingLink(name: LinkName, value: string): void {
  if (pendingValue(name) !== value) return;
  sessionStorage.removeItem(linkKinds[name].key);
  dispatchEvent(new Event(linkKinds[name].event));
}

export const shareLinkPath = (token: string) => `/s/${token}` as const;

function valueIn(address: string, { pattern }: LinkKind): string | undefined {
  return new RegExp(pattern, "i").exec(address)?.[1];
}

function valueOfPath(path: string, { pattern }: LinkKind): string | undefined {
  return new RegExp(`^${pattern}/?$`, "i").exec(path)?.[1];
}

function keep({ key, event }: LinkKind, value: string | undefined): void {
  if (!value) return;
  sessionStorage.setItem(key, key === familyInviteKey ? value.toUpperCase() : value);
  dispatchEvent(new Event(event));
}

/** Keeps what an address carries that opened the phone's app. It may hold several links. */
export function keepLinks(address: string): void {
  for (const kind of allKinds) keep(kind, valueIn(address, kind));
}

export function keepListLink(address: string): void {
  keep(listLink, valueIn(address, listLink));
}

export function listTokenOfPath(path: string): string | undefined {
  return valueOfPath(path, listLink);
}

/** The list share link that a page was opened by, as its path or after "#!". */
export function listTokenOfPage({ pathname, hash }: Location): string | undefined {
  return listTokenOfPath(pathname) ?? valueIn(hash, listLink);
}

export function hasPendingShareToken(): boolean {
  return Boolean(sessionStorage.getItem(shareTokenKey) || listTokenOfPage(location));
}

/** Before the router has a route, the page's address or a pending token decides. */
export function isShareLinkRoute(path: string | undefined): boolean {
  return path ? listTokenOfPath(path) !== undefined : hasPendingShareToken();
}

/** Keeps what the page's own address carries. A shared list has a page of its own: its address stays. */
export function keepPageLink(): void {
  keep(listLink, listTokenOfPage(location));
  for (const kind of [recipeLink, mapLink, familyLink]) {
    const value = valueOfPath(location.pathname, kind);
    if (!value) continue;
    keep(kind, value);
    history.replaceState(history.state, "", "/");
  }
}
