import { useSortable } from "@dnd-kit/sortable";
import { useState } from "react";
import { MoveButton } from "../shell/controls/MoveButton";
import { PencilIcon, TrashIcon } from "../shell/icons";
import type { PhotoRef } from "../state/types";

export interface PhotoActions {
  onEdit: (id: string) => void;
  onRemove: (id: string) => void;
}

interface PhotoTileProps {
  photo: PhotoRef;
  src: string | undefined;
  onOpen: (id: string) => void;
  actions?: PhotoActions;
}

export function PhotoTile({ photo: { id, name }, src, onOpen, actions }: PhotoTileProps) {
  /** Aspect ratio, known once the image has loaded. */
  const [ratio, setRatio] = useState(1);
  const sortable = useSortable({ id });
  const { setNodeRef, listeners, transform, transition, isDragging } = sortable;
  return (
    <div
      ref={setNodeRef}
      className={isDragging ? "item-photo is-dragged" : "item-photo"}
      style={{
        "--ratio": ratio,
        transform: transform ? `translate(${transform.x}px, ${transform.y}px)` : undefined,
        transition,
      }}
      {...listeners}
    >
      {src ? (
        <img
          src={src}
          alt=""
          draggable={false}
          onLoad={({ currentTarget: { naturalWidth, naturalHeight } }) => {
            const loaded = naturalWidth / naturalHeight;
            if (Number.isFinite(loaded) && loaded > 0) setRatio(loaded);
          }}
        />
      ) : (
        "?"
      )}
      {name && <span className="item-photo__name">{name}</span>}
      <button
        type="button"
        className="item-photo__open"
        aria-label={name ? `Zobrazit fotku ${name}` : "Zobrazit fotku"}
        onClick={() => onOpen(id)}
      />
      {actions && (
        <MoveButton
          ref={sortable.setActivatorNodeRef}
          name={name || "fotku"}
          aria-describedby={sortable.attributes["aria-describedby"]}
        />
      )}
      {actions && (
        <span className="item-photo__actions">
          <button
            type="button"
            aria-label="Upravit jméno a popis fotky"
            onClick={() => actions.onEdit(id)}
          >
            <PencilIcon />
          </button>
          <button
            type="button"
            className="item-photo-del"
            aria-label="Odstranit fotku"
            onClick={() => actions.onRemove(id)}
          >
            <TrashIcon />
          </button>
        </span>
      )}
    </div>
  );
}
