import { allListsWithBasket, mapAllLists } from "../../state/listModel/listRecords";
import { photoRefCount } from "../../state/photoRefs";
import type { AppState, ListItem } from "../../state/types";
import { serverTime } from "../mappers";
import { isSameQuantity } from "./mergeRecords";
import { serverKey } from "./pendingOps";

/** A move sends all its creates before the first delete. */
const moveMs = 10 * 60_000;

const itemsOf = (state: AppState) => allListsWithBasket(state).flatMap(({ items }) => items);
const idsOf = (items: readonly ListItem[]) => new Set(items.map(({ id }) => id));

const isSameItem = (one: ListItem, other: ListItem) =>
  one.name === other.name &&
  (one.notes ?? "") === (other.notes ?? "") &&
  (one.lat ?? null) === (other.lat ?? null) &&
  isSameQuantity(one, other);

/**
 * The photos of items are only on this device. When another one moves items to another list, they
 * arrive as new items and deleted ones: the new ones take the photos over.
 */
export function withMovedPhotos(before: AppState, after: AppState): AppState {
  const hasPhotos = (item: ListItem) => photoRefCount(item.photos) > 0;
  const pictured = itemsOf(before).filter((item) => hasPhotos(item) && serverKey(item));
  if (!pictured.length) return after;
  const left = idsOf([...itemsOf(after), ...after.trash.flatMap(({ items }) => items)]);
  const gone = pictured.filter(({ id, removedAt }) => !left.has(id) && !removedAt);
  if (!gone.length) return after;

  const known = idsOf(itemsOf(before));
  const arrived = itemsOf(after).filter(
    (item) =>
      !hasPhotos(item) && (!known.has(item.id) || Date.now() - serverTime(item.createdAt) < moveMs),
  );
  const photos = new Map<ListItem, ListItem["photos"]>();
  for (const item of gone) {
    const moved = arrived.find((other) => !photos.has(other) && isSameItem(item, other));
    if (moved) photos.set(moved, item.photos);
  }
  const withPhotos = (item: ListItem) =>
    photos.has(item) ? { ...item, photos: photos.get(item) } : item;
  return mapAllLists(after, (list) =>
    list.items.some((item) => photos.has(item))
      ? { ...list, items: list.items.map(withPhotos) }
      : list,
  );
}
