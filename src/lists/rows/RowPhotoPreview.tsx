import { PhotoDialog } from "../../photos/PhotoDialog";
import "../../photos/PhotoViewer.css";
import { CloseIcon } from "../../shell/icons";

interface RowPhotoPreviewProps {
  src: string | undefined;
  alt?: string;
  onClose: () => void;
}

/** One photo, full screen. */
export function RowPhotoPreview({ src, alt = "Náhled", onClose }: RowPhotoPreviewProps) {
  return (
    <PhotoDialog className="photo-viewer" label={alt} onClose={onClose}>
      <div className="photo-viewer__bar">
        <button type="button" className="icon-btn" aria-label="Zavřít" onClick={onClose}>
          <CloseIcon />
        </button>
      </div>
      {src ? <img src={src} alt={alt} /> : <p>Náhled se nenašel.</p>}
    </PhotoDialog>
  );
}
