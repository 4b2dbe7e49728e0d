import { useEffect, useState } from "react";
import { getPhotos } from "../state/photoStore";

/** The stored pictures with these ids, by id, as soon as they are read. */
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
