import { useEffect, useEffectEvent } from "react";
import { createPortal } from "react-dom";
import { CloseIcon } from "../../shell/icons";
import { useOverlayBackClose } from "../../shell/sheets/useOverlayBackClose";

interface RowPhotoPreviewProps {
  src: string | undefined;
  alt?: string;
  onClose: () => void;
}

/** One photo over the whole app. */
export function RowPhotoPreview({ src, alt = "Náhled", onClose }: RowPhotoPreviewProps) {
  useOverlayBackClose(onClose);
  const close = useEffectEvent(onClose);
  useEffect(() => {
    const onKey = (event: KeyboardEvent) => {
      if (event.key !== "Escape") return;
      event.stopImmediatePropagation();
      close();
    };
    // On the window, to come before a sheet under the photo.
    window.addEventListener("keydown", onKey, true);
    return () => window.removeEventListener("keydown", onKey, true);
  }, []);

  return createPortal(
    <div className="photo-preview" role="dialog" aria-modal aria-label={alt} data-item-media>
      {src ? <img src={src} alt={alt} /> : <p>Náhled se nenašel.</p>}
      {/* biome-ignore lint/a11y/noAutofocus: the way out of a dialog */}
      <button type="button" className="icon-btn" aria-label="Zavřít" autoFocus onClick={onClose}>
        <CloseIcon />
      </button>
    </div>,
    document.querySelector(".app") ?? document.body,
  );
}
