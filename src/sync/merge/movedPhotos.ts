import { allListsWithBasket, mapAllLists } from "../../state/listModel/listRecords";
import { photoRefCount } from "../../state/photoRefs";
import type { AppState, ListItem } from "../../state/types";
import { serverTime } from "../mappers";
import { isSameQuantity } from "./mergeRecords";

/** A move sends all its creates before the first delete. */
const moveMs = 10 * 60_000;

const itemsOf = (lists: readonly Pick<AppState["basket"], "items">[]) =>
  lists.flatMap(({ items }) => items);
const idsOf = (items: readonly ListItem[]) => new Set(items.map(({ id }) => id));

const hasPhotos = ({ photos }: ListItem) => Boolean(photos?.length) && photoRefCount(photos) > 0;

const isSameItem = (one: ListItem, other: ListItem) =>
  one.name === other.name &&
  (one.notes ?? "") === (other.notes ?? "") &&
  (one.lat ?? null) === (other.lat ?? null) &&
  isSameQuantity(one, other);

/**
 * The photos of items are only on this device. When another one moves items to another list, they
 * arrive as new items and deleted ones: the new ones take the photos over. So do the unsent items of a
 * list that is gone, which the queue brings back.
 */
export function withMovedPhotos(before: AppState, after: AppState): AppState {
  const lists = allListsWithBasket(after);
  const unchanged = new Set(lists);
  const changed = allListsWithBasket(before).filter((list) => !unchanged.has(list));
  const pictured = itemsOf(changed).filter((item) => hasPhotos(item) && !item.removedAt);
  if (!pictured.length) return after;
  const kept = idsOf(itemsOf([...lists, ...after.trash]).filter(hasPhotos));
  const lost = pictured.filter(({ id }) => !kept.has(id));
  if (!lost.length) return after;

  const ids = idsOf(lost);
  const names = new Set(lost.map(({ name }) => name));
  const known = idsOf(itemsOf(allListsWithBasket(before)));
  const isNew = ({ id, createdAt }: ListItem) =>
    !known.has(id) || Date.now() - serverTime(createdAt) < moveMs;
  const heirs = itemsOf(lists).filter(
    (item) => !hasPhotos(item) && (ids.has(item.id) || (names.has(item.name) && isNew(item))),
  );
  const photos = new Map<ListItem, ListItem["photos"]>();
  for (const item of lost) {
    const isHeir = (other: ListItem) =>
      other.id === item.id || (!ids.has(other.id) && isSameItem(item, other));
    const heir = heirs.find((other) => !photos.has(other) && isHeir(other));
    if (heir) photos.set(heir, item.photos);
  }
  return mapAllLists(after, (list) =>
    list.items.some((item) => photos.has(item))
      ? { ...list, items: list.items.map((item) => withPhotos(item, photos.get(item))) }
      : list,
  );
}

const withPhotos = (item: ListItem, photos: ListItem["photos"]) =>
  photos ? { ...item, photos } : item;
