import type { Store } from "./types";

const shops = [
  ["s1", "Albert", "A", "#1FAFE0"],
  ["s2", "Lidl", "L", "#0050AA"],
  ["s3", "Kaufland", "K", "#E10915"],
] as const;

/** The shops that a new user starts with; fresh copies on every call. */
export function seededStores(): Store[] {
  return shops.map(([id, name, short, color]) => ({
    id,
    name,
    short,
    color,
    category: "cart",
    photos: [],
    open: true,
    fav: true,
    addr: "",
    notes: "",
    hours: "",
  }));
}

/** A sample shop that the user hasn't changed and the server doesn't know. */
export function isUntouchedSeed(store: Store): boolean {
  const seed = seededStores().find(({ id }) => id === store.id);
  if (!seed || store.serverId) return false;
  return JSON.stringify({ ...store, ...seed }) === JSON.stringify(store);
}
