import { useMemo } from "react";
import { findSamePlaceAt } from "../catalogue/samePlace";
import { mergePlacePhotoSources } from "../map/places/placePhotos";
import { usePhotoSources } from "../photos/usePhotoSources";
import { findListByServerId } from "../state/listModel/listRecords";
import { photoRefIds } from "../state/photoRefs";
import { useAppState } from "../state/useAppState";
import type { CommunityList, CommunityPlace } from "../sync/calls/community";

/** The places of a public list. Those of the user's own list get the photos on this device. */
export function usePlacesWithOwnPhotos(list: CommunityList | null): CommunityPlace[] {
  const { places, shoppingListId } = list ?? {};
  const items = useAppState((state) =>
    shoppingListId ? findListByServerId(state, shoppingListId)?.items : undefined,
  );
  const srcById = usePhotoSources(
    items?.flatMap((item) => photoRefIds(item.photos)) ?? [],
    "[community] načtení fotek selhalo",
  );
  return useMemo(
    () =>
      (places ?? []).map((place) =>
        items ? mergePlacePhotoSources(place, findSamePlaceAt(items, place), srcById) : place,
      ),
    [places, items, srcById],
  );
}
