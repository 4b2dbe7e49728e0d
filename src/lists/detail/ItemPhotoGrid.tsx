import type { FoundItem } from "./useItemDetail";
import "./ItemPhotoGrid.css";

/** An item's photos, read-only. */
export function ItemPhotoGrid({ ids, photoSrc }: Pick<FoundItem, "ids" | "photoSrc">) {
  if (!ids.length) return null;
  return (
    <div className="item-photo-grid">
      {ids.map((id) =>
        photoSrc[id] ? <img key={id} src={photoSrc[id]} alt="Fotka položky" /> : <span key={id} />,
      )}
    </div>
  );
}
