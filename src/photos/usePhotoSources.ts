import { useEffect, useState } from "react";
import { getPhotos } from "../state/photoStore";
import { cancellableThen } from "../utils/cancellableThen";

/** Loads photos from the store. Returns their data URLs by id. */
export function usePhotoSources(
  ids: readonly string[],
  warning: string,
): Readonly<Record<string, string>> {
  const [sources, setSources] = useState<Record<string, string>>({});
  const idsText = ids.join();
  useEffect(() => {
    return cancellableThen(getPhotos(idsText ? idsText.split(",") : []), setSources, (error) => {
      console.warn(warning, error);
      setSources({});
    });
  }, [idsText, warning]);
  return sources;
}
