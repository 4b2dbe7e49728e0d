import type { PhotoSources } from "../map/places/placePhotos";
import { ItemPhotos } from "../photos/ItemPhotos";
import "./PlacePhotos.css";

/** The photos of a public place, as one row of equal tiles. */
export function PlacePhotos({ photos, srcById }: PhotoSources) {
  return (
    photos.length > 0 && (
      <div className="place-photos" data-place-keep>
        <ItemPhotos photos={photos} srcById={srcById} readOnly />
      </div>
    )
  );
}
