import { useCallback, useMemo, useState } from "react";
import { findSelectedPlace, isSameCoordinates } from "../../catalogue/samePlace";
import { listOperations } from "../../lists/listOperations";
import { useList } from "../../lists/useLists";
import type { MapPlace } from "../../state/types";
import { isPoint } from "../../utils/geo";
import { type AssignablePlace, placeToListItem } from "../placeToListItem";

export type CartMap = ReturnType<typeof useCartMap>;

interface Assignment {
  /** The saved place that is assigned. */
  placeId: string;
  /** The selection's type, which decides whether an equal address makes the same place. */
  type?: string | null;
  /** A symbol that the user chose replaces the category of an item that is already there. */
  isSymbolPicked: boolean;
}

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

  /** Whether the list now holds the place. A list that refuses says why in a toast of its own. */
  function assignPlaceToList(place: AssignablePlace, assignment: Assignment): boolean {
    const record = placeToListItem(place, { category: place.symbol });
    if (!listId || !record) return false;
    const item = findSelectedPlace(items, { ...record, type: assignment.type });
    const takesSymbol = assignment.isSymbolPicked || !item?.category || item.category === "ostatni";
    if (!item) {
      if (!listOperations.addItem(listId, record, { autoCategory: false }).ok) return false;
    } else if (place.symbol && takesSymbol) {
      if (!listOperations.updateItemCategory(listId, item.id, record.category).ok) return false;
    }
    if (!listOperations.updateList(listId, { shop: record.name }).ok) return false;
    setAssignedIds((ids) => [...ids, assignment.placeId]);
    return true;
  }

  return {
    list,
    items,
    locatedItems,
    showsMyPlaces,
    setShowsMyPlaces,
    showsPlace,
    assignPlaceToList,
  };
}
