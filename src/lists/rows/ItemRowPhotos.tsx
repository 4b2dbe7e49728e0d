import { useState } from "react";
import { usePhotoSources } from "../../photos/usePhotoSources";
import { normalizePhotoRefs } from "../../state/photoRefs";
import type { ListItem } from "../../state/types";
import "./ItemRowPhotos.css";
import { RowPhotoPreview } from "./RowPhotoPreview";

interface ItemRowPhotosProps {
  item: Pick<ListItem, "photos"> & { name?: string };
  showPhotos?: boolean;
}

/** The photo strip under a row. */
export function ItemRowPhotos({ item, showPhotos = false }: ItemRowPhotosProps) {
  const photos = showPhotos ? normalizePhotoRefs(item.photos) : [];
  const srcById = usePhotoSources(
    photos.map(({ id }) => id),
    "[ItemRowPhotos] načtení fotek položky selhalo",
  );
  const [openId, setOpenId] = useState<string | null>(null);
  const open = photos.find(({ id }) => id === openId);
  if (!photos.length) return null;
  return (
    <div
      className="row-photos"
      role="group"
      aria-label={`Fotky ${item.name || "položky"}`}
      data-item-media
    >
      {photos.map(({ id, name }) => (
        <button
          key={id}
          type="button"
          aria-label={name ? `Zobrazit fotku ${name}` : "Zobrazit fotku"}
          disabled={!srcById[id]}
          onClick={() => setOpenId(id)}
        >
          {srcById[id] ? <img src={srcById[id]} alt="" /> : "…"}
        </button>
      ))}
      {open && (
        <RowPhotoPreview
          src={srcById[open.id]}
          alt={open.name || item.name || "Fotka"}
          onClose={() => setOpenId(null)}
        />
      )}
    </div>
  );
}
