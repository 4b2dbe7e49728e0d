import type { PhotoRef, StoredPhotoRef } from "./types";

type Photos = readonly (StoredPhotoRef | null | undefined)[] | null | undefined;

/** A record's photos with their captions. Older records store only the id. */
export function normalizePhotoRefs(photos: Photos): PhotoRef[] {
  return (photos ?? []).flatMap((photo) => {
    const ref: Partial<PhotoRef> | null | undefined =
      typeof photo === "string" ? { id: photo } : photo;
    return ref?.id ? [{ ...ref, id: ref.id, name: ref.name ?? "", desc: ref.desc ?? "" }] : [];
  });
}

export function photoRefIds(photos: Photos): string[] {
  return normalizePhotoRefs(photos).map((photo) => photo.id);
}

export function photoRefCount(photos: Photos): number {
  return normalizePhotoRefs(photos).length;
}

export function refusedPhotos(photos: Photos): PhotoRef[] {
  return normalizePhotoRefs(photos).filter(({ isRefused }) => isRefused);
}

interface WithPhotos {
  photos?: Photos;
}

export const hasPhotos = (change: object): change is WithPhotos => "photos" in change;

/**
 * The change to store when somebody else has added, removed or renamed photos since they were as in
 * `before`. Those that the stored record has keep its further fields.
 */
export function keepOthersPhotos<Change extends object>(
  change: Change,
  before: object,
  stored: object,
): Change {
  if (!hasPhotos(change) || !hasPhotos(before) || !hasPhotos(stored)) return change;
  // The photos of a server that gives them no ids can't be told apart.
  if (photoRefCount(stored.photos) < (stored.photos?.length ?? 0)) return change;
  const byId = ({ photos }: WithPhotos) =>
    new Map(normalizePhotoRefs(photos).map((photo) => [photo.id, photo]));
  const [own, old, current] = [byId(change), byId(before), byId(stored)];
  const kept = [...own.values()].flatMap((photo) => {
    const [was, now] = [old.get(photo.id), current.get(photo.id)];
    if (was && !now) return [];
    const isRenamed = was?.name !== photo.name || was.desc !== photo.desc;
    return [isRenamed ? { ...now, ...photo } : { ...photo, ...now }];
  });
  const added = [...current.values()].filter(({ id }) => !own.has(id) && !old.has(id));
  return { ...change, photos: [...kept, ...added] };
}
