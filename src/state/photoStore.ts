import type { DBSchema, IDBPDatabase } from "idb";
import { newClientId } from "./ids";
import { askForPersistentStorage } from "./persistentStorage";
import { isPreviewMode } from "./previewMode";

/** Images as data URLs, by photo id; records hold only the ids. */
interface PhotoDb extends DBSchema {
  photos: { key: string; value: string };
}

/** In-memory in preview mode, which must neither read nor write the device's photos. */
const previewPhotos = isPreviewMode() ? new Map<string, string>() : null;

let opening: Promise<IDBPDatabase<PhotoDb>> | null = null;

function forget(): void {
  opening = null;
}

async function open(): Promise<IDBPDatabase<PhotoDb>> {
  const { openDB } = await import("idb");
  return openDB<PhotoDb>("zelvio_photos", 1, {
    upgrade(db) {
      if (!db.objectStoreNames.contains("photos")) db.createObjectStore("photos");
    },
    terminated: forget,
  });
}

export function openPhotoDb(): Promise<IDBPDatabase<PhotoDb>> {
  opening ??= open().catch((error) => {
    forget();
    throw error;
  });
  return opening;
}

export async function savePhoto(data: string): Promise<string> {
  const id = newClientId("p");
  askForPersistentStorage();
  await putPhoto(id, data);
  return id;
}

export async function putPhoto(id: string, data: string): Promise<void> {
  if (previewPhotos) previewPhotos.set(id, data);
  else await (await openPhotoDb()).put("photos", data, id);
}

/** Data URLs by id; missing photos are left out. */
export async function getPhotos(
  ids: readonly string[] | null | undefined,
): Promise<Record<string, string>> {
  if (!ids?.length) return {};
  const store = previewPhotos ?? (await openPhotoDb()).transaction("photos").store;
  const found = await Promise.all(ids.map(async (id) => [id, await store.get(id)] as const));
  return Object.fromEntries(
    found.flatMap(([id, data]) => (data === undefined ? [] : [[id, data]])),
  );
}

export async function deletePhotos(ids: readonly string[] | null | undefined): Promise<void> {
  if (!ids?.length || previewPhotos) return;
  const transaction = (await openPhotoDb()).transaction("photos", "readwrite");
  const deletions = ids.map((id) => transaction.store.delete(id));
  // An unloading page is gone before the automatic commit.
  transaction.commit();
  await Promise.all([...deletions, transaction.done]);
}
