/**
 * Keeps a short list of recently picked emoji for each collection in localStorage, as a JSON array
 * under a key of its own. Adding reads the stored list, puts the pick in front and writes the
 * whole list back. When storage fails or holds something else, reading gives an empty list, and
 * adding still returns the new one.
 */
const iconRecentsLimit = 8;

const isEmoji = (value: unknown): value is string => typeof value === "string" && value !== "";

export type IconCollection = "list" | "recipe";

const storageKey = (collection: IconCollection) => `zelvio_${collection}_icon_recents`;

/** The emoji picked last in a collection, newest first. */
export function readIconRecents(collection: IconCollection): string[] {
  try {
    const stored: unknown = JSON.parse(localStorage.getItem(storageKey(collection)) ?? "[]");
    // Filtering comes before the cut, so that bad entries don't use up the eight places.
    return Array.isArray(stored) ? stored.filter(isEmoji).slice(0, iconRecentsLimit) : [];
  } catch {
    return [];
  }
}

export function rememberIconRecent(emoji: string, collection: IconCollection): string[] {
  const recents = readIconRecents(collection);
  if (!isEmoji(emoji)) return recents;
  // Taking the emoji out first makes a repeated pick move to the front instead of appearing twice;
  // a ninth emoji pushes out the last.
  const next = [emoji, ...recents.filter((other) => other !== emoji)].slice(0, iconRecentsLimit);
  try {
    localStorage.setItem(storageKey(collection), JSON.stringify(next));
  } catch {
    // Only a convenience is lost.
  }
  // Returned even if the write failed, in which case the next read gives the old list without this
  // pick.
  return next;
}
