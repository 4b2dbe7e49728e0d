import type { ComponentProps } from "react";
import { ItemPhotos } from "./ItemPhotos";

/** The photos of a form under their label. */
export function PhotosField(props: ComponentProps<typeof ItemPhotos>) {
  const { photos, readOnly } = props;
  if (readOnly && !photos.length) return null;
  return (
    <>
      <h3 className="field-label">
        Fotky {photos.length || ""}
        {photos.length > 1 && !readOnly && <small>podržením přesuneš</small>}
      </h3>
      <ItemPhotos {...props} />
    </>
  );
}
