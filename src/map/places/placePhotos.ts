import { normalizePhotoRefs } from "../../state/photoRefs";
import type { ListItem, PhotoRef } from "../../state/types";
import { isRecord } from "../../utils/isRecord";
import { cleanText } from "../../utils/replyFields";

/** A public place carries its photos with it, as URLs or as records. */
interface PlaceWithPhotos {
  photos?: unknown;
}

export interface PhotoSources {
  photos: PhotoRef[];
  srcById: Record<string, string>;
}

type LinkedItem = Pick<ListItem, "photos"> | null | undefined;
type LoadedPhotos = Readonly<Record<string, string | null | undefined>>;

function withSources(entries: readonly (PhotoRef & { src: string })[]): PhotoSources {
  const shown = entries.filter(({ src }) => src);
  return {
    photos: shown.map(({ id, name, desc }) => ({ id, name, desc })),
    srcById: Object.fromEntries(shown.map(({ id, src }) => [id, src])),
  };
}

export function placePhotoSources(place: PlaceWithPhotos | null | undefined): PhotoSources {
  const entries: unknown[] = Array.isArray(place?.photos) ? place.photos : [];
  return withSources(
    entries.map((entry, index) => {
      const { id, name, desc, dataUrl, url, src } = isRecord(entry) ? entry : { src: entry };
      return {
        id: String(id ?? "") || `p${index}`,
        name: cleanText(name),
        desc: cleanText(desc),
        src: cleanText(dataUrl) || cleanText(url) || cleanText(src),
      };
    }),
  );
}

/** The loaded photos of the user's own item for this place, else the place's own. */
export function placePhotosWithSources(
  place: PlaceWithPhotos | null | undefined,
  item: LinkedItem,
  loaded: LoadedPhotos,
): PhotoSources {
  const own = withSources(
    normalizePhotoRefs(item?.photos).map((photo) => ({
      ...photo,
      src: cleanText(loaded[photo.id]),
    })),
  );
  return own.photos.length ? own : placePhotoSources(place);
}

/** The place with the photos to show; the same object when those are its own. */
export function mergePlacePhotoSources<Place extends PlaceWithPhotos>(
  place: Place,
  item: LinkedItem,
  loaded: LoadedPhotos,
): Place {
  const signature = ({ photos, srcById }: PhotoSources) =>
    JSON.stringify(photos.map(({ id }) => [id, srcById[id]]));
  const shown = placePhotosWithSources(place, item, loaded);
  if (signature(shown) === signature(placePhotoSources(place))) return place;
  const photos = shown.photos.map((photo) => ({ ...photo, dataUrl: shown.srcById[photo.id] }));
  return { ...place, photos };
}

function numberOf(value: unknown): number | null {
  const number = cleanText(value) ? Number(value) : value;
  return typeof number === "number" && Number.isFinite(number) ? number : null;
}

/** What the card of a community place shows. */
export function communityPlaceView(place: object | null | undefined) {
  if (!isRecord(place)) return null;
  const listId = numberOf(place.communityListId);
  return {
    name: cleanText(place.name) || "Místo",
    address: cleanText(place.address) || cleanText(place.addr),
    note: cleanText(place.note) || cleanText(place.notes),
    ...placePhotoSources(place),
    lat: numberOf(place.lat),
    lng: numberOf(place.lng),
    communityListId: listId !== null && listId > 0 ? listId : null,
    listTitle: cleanText(place.listTitle),
    listEmoji: cleanText(place.listEmoji),
    isWithdrawn: Boolean(place.isWithdrawn),
  };
}
