import type { ReactNode } from "react";
import {
  ChevronLeftLineIcon,
  ChevronRightIcon,
  CloseIcon,
  PencilIcon,
  TrashIcon,
} from "../shell/icons";
import type { PhotoRef } from "../state/types";
import { PhotoDialog } from "./PhotoDialog";
import type { PhotoActions } from "./PhotoTile";
import "./PhotoViewer.css";

interface PhotoViewerProps {
  photos: readonly PhotoRef[];
  srcById: Readonly<Record<string, string>>;
  /** The photo to show. */
  id: string;
  onMove: (id: string) => void;
  onClose: () => void;
  actions?: PhotoActions;
}

/** A full-screen photo with previous and next buttons. */
export function PhotoViewer({ photos, srcById, id, onMove, onClose, actions }: PhotoViewerProps) {
  const index = photos.findIndex((photo) => photo.id === id);
  const photo = photos[index];
  if (!photo) return null;
  const { name, desc } = photo;
  const src = srcById[id];
  const previous = photos[index - 1];
  const next = photos[index + 1];

  return (
    <PhotoDialog className="photo-viewer" label={name || "Fotka"} onClose={onClose}>
      <div className="photo-viewer__bar">
        {actions && (
          <>
            <ViewerButton label="Upravit jméno a popis fotky" onPress={() => actions.onEdit(id)}>
              <PencilIcon />
            </ViewerButton>
            <ViewerButton label="Odstranit fotku" onPress={() => actions.onRemove(id)}>
              <TrashIcon />
            </ViewerButton>
          </>
        )}
        <ViewerButton label="Zavřít" onPress={onClose}>
          <CloseIcon />
        </ViewerButton>
      </div>
      {src ? <img src={src} alt={name} /> : <p>Fotka se nenašla.</p>}
      {previous && (
        <ViewerButton label="Předchozí fotka" onPress={() => onMove(previous.id)}>
          <ChevronLeftLineIcon />
        </ViewerButton>
      )}
      {next && (
        <ViewerButton label="Další fotka" onPress={() => onMove(next.id)}>
          <ChevronRightIcon />
        </ViewerButton>
      )}
      {(name || desc) && (
        <div className="photo-viewer__caption">
          {name && <strong>{name}</strong>}
          {desc && <p>{desc}</p>}
        </div>
      )}
    </PhotoDialog>
  );
}

interface ViewerButtonProps {
  label: string;
  onPress: () => void;
  children: ReactNode;
}

function ViewerButton({ label, onPress, children }: ViewerButtonProps) {
  return (
    <button type="button" className="icon-btn" aria-label={label} onClick={onPress}>
      {children}
    </button>
  );
}
