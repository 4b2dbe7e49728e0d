import { useCallback, useEffect, useLayoutEffect, useRef, useState } from "react";
import { hapticTap } from "../native/hapticTap";
import { getPhotos, savePhoto } from "../state/photoStore";
import { showToast } from "../state/toast";
import type { PhotoRef } from "../state/types";
import { type ImageSource, pickImages } from "./imagePicker";
import { dropPhotos } from "./photoCleanup";

interface PhotoDraftOptions {
  photos: readonly PhotoRef[];
  onChange: (photos: PhotoRef[]) => void;
  /** Prefix of logged warnings. */
  name: string;
}

/**
 * Loads and adds the photos of an unsaved form. On unmount, deletes every photo that the form has
 * shown and no record uses.
 */
export function usePhotoDraft({ photos, onChange, name }: PhotoDraftOptions) {
  const [srcById, setSrcById] = useState<Record<string, string>>({});
  const [busy, setBusy] = useState(false);
  const latest = useRef(photos);
  useLayoutEffect(() => {
    latest.current = photos;
  }, [photos]);

  const shown = useRef({ ids: new Set<string>(), unmounted: false });
  const cleanUp = useCallback(
    () => dropPhotos([...shown.current.ids], `${name} úklid fotek selhal`),
    [name],
  );
  useEffect(() => {
    // A page in the back/forward cache may return with its form.
    const onPageHide = ({ persisted }: PageTransitionEvent) => persisted || cleanUp();
    window.addEventListener("pagehide", onPageHide);
    return () => {
      window.removeEventListener("pagehide", onPageHide);
      shown.current.unmounted = true;
      cleanUp();
    };
  }, [cleanUp]);

  const idsText = photos.map(({ id }) => id).join();
  useEffect(() => {
    const ids = idsText ? idsText.split(",") : [];
    const missing = ids.filter((id) => !shown.current.ids.has(id));
    for (const id of missing) shown.current.ids.add(id);
    getPhotos(missing).then(
      (found) => setSrcById((known) => ({ ...found, ...known })),
      (error) => console.warn(`${name} načtení fotek selhalo`, error),
    );
  }, [idsText, name]);

  /** Resolves to false when adding failed. */
  const add = async (source: ImageSource): Promise<boolean> => {
    if (busy) return true;
    setBusy(true);
    try {
      const added: PhotoRef[] = [];
      for (const src of await pickImages(source)) {
        const id = await savePhoto(src);
        shown.current.ids.add(id);
        added.push({ id, name: "", desc: "" });
        setSrcById((known) => ({ ...known, [id]: src }));
      }
      if (added.length && !shown.current.unmounted) {
        onChange([...latest.current, ...added]);
        hapticTap();
      }
      return true;
    } catch (error) {
      console.warn(`${name} přidání fotky selhalo`, error);
      return false;
    } finally {
      setBusy(false);
      if (shown.current.unmounted) cleanUp();
    }
  };

  /** Props for `ItemPhotos` in a form that reports a failure in a toast. */
  const stripProps = {
    photos,
    srcById,
    busy,
    onChange,
    async onAdd(source: ImageSource) {
      if (!(await add(source))) showToast("Fotku se nepodařilo přidat");
    },
  };

  return { srcById, busy, add, stripProps };
}
