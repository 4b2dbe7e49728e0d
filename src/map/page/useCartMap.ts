import { useCallback, useMemo, useState } from "react";
import { isSameCoordinates } from "../../catalogue/samePlace";
import { useList } from "../../lists/useLists";
import type { MapPlace } from "../../state/types";
import { isPoint } from "../../utils/geo";

export type CartMap = ReturnType<typeof useCartMap>;

/** The list whose map is shown. Without one, all own places show and there are no items. */
export function useCartMap(listId: string | null) {
  const list = useList(listId);
  const allItems = list?.items;
  const items = useMemo(() => allItems?.filter((item) => !item.removedAt) ?? [], [allItems]);
  const locatedItems = useMemo(() => items.filter(isPoint), [items]);
  const [showsMyPlaces, setShowsMyPlaces] = useState(!listId);
  const [assignedIds, setAssignedIds] = useState<string[]>([]);

  const showsPlace = useCallback(
    (place: MapPlace) =>
      showsMyPlaces ||
      assignedIds.includes(place.id) ||
      locatedItems.some((item) => isSameCoordinates(item, place)),
    [showsMyPlaces, assignedIds, locatedItems],
  );

  return {
    list,
    items,
    locatedItems,
    showsMyPlaces,
    setShowsMyPlaces,
    showsPlace,
    markAssigned: (placeId: string) => setAssignedIds((ids) => [...ids, placeId]),
  };
}
