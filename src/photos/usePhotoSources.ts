import { useEffect, useState } from "react";
import { getPhotos } from "../state/photoStore";

/** Loads photos from the store. Returns their data URLs by id. */
export function usePhotoSources(
  ids: readonly string[],
  warning: string,
): Readonly<Record<string, string>> {
  const [sources, setSources] = useState<Record<string, string>>({});
  const idsText = ids.join();
  useEffect(() => {
    let isWanted = true;
    const show = (found: Record<string, string>) => isWanted && setSources(found);
    getPhotos(idsText ? idsText.split(",") : []).then(show, (error) => {
      console.warn(warning, error);
      show({});
    });
    return () => {
      isWanted = false;
    };
  }, [idsText, warning]);
  return sources;
}
