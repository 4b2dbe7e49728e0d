import type { PhotoRef, StoredPhotoRef } from "./types";

type Photos = readonly (StoredPhotoRef | null | undefined)[] | null | undefined;

/** A record's photos with their captions. Older records store only the id. */
export function normalizePhotoRefs(photos: Photos): PhotoRef[] {
  return (photos ?? []).flatMap((photo) => {
    const ref: Partial<PhotoRef> | null | undefined =
      typeof photo === "string" ? { id: photo } : photo;
    return ref?.id ? [{ id: ref.id, name: ref.name ?? "", desc: ref.desc ?? "" }] : [];
  });
}

export function photoRefIds(photos: Photos): string[] {
  return normalizePhotoRefs(photos).map((photo) => photo.id);
}

export function photoRefCount(photos: Photos): number {
  return normalizePhotoRefs(photos).length;
}
