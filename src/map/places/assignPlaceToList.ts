import { findSelectedPlace } from "../../catalogue/samePlace";
import { listOperations } from "../../lists/listOperations";
import { currentState } from "../../state/appState";
import { mapPlaceSource } from "../../state/listConstants";
import { categoryOf, otherCategory } from "../../state/listModel/categoryLevels";
import { findList } from "../../state/listModel/listRecords";
import { isPoint, type MaybePoint } from "../../utils/geo";
import { unnamedPlace } from "../selection";

type Text = string | null;

/** A saved place or a selection. */
interface AssignedPlace extends MaybePoint {
  name?: Text;
  addr?: Text;
  address?: Text;
  label?: Text;
  placeLabel?: Text;
  symbol?: Text;
  /** The selection's type, which tells a shop from a bare address when two places share one. */
  type?: Text;
}

export function placeToListItem(place: AssignedPlace, { category }: { category?: Text } = {}) {
  if (!isPoint(place)) return null;
  const placeLabel = place.placeLabel?.trim() || place.label?.trim();
  const symbol = place.symbol?.trim();
  return {
    name: place.name?.trim() || unnamedPlace,
    addr: place.addr?.trim() || place.address?.trim() || "",
    lat: place.lat,
    lng: place.lng,
    category: category || otherCategory,
    source: mapPlaceSource,
    ...(placeLabel && { placeLabel }),
    ...(symbol && { symbol }),
  };
}

/**
 * Makes the place an item of the list, and the list's shop. False when the list refuses, which
 * shows its own toast. `symbolPicked`: the user chose the symbol, so it replaces the item's category.
 */
export function assignPlaceToList(
  listId: string,
  place: AssignedPlace,
  { symbolPicked = false } = {},
): boolean {
  const list = findList(currentState(), listId);
  const draft = placeToListItem(place, { category: place.symbol });
  if (!list || !draft) return false;
  const { addItem, updateItemCategory, updateList } = listOperations;

  const live = list.items.filter((item) => !item.removedAt);
  const item = findSelectedPlace(live, { ...draft, type: place.type });
  if (!item) {
    if (!addItem(listId, draft, { autoCategory: false }).ok) return false;
  } else if (draft.symbol && (symbolPicked || categoryOf(item) === otherCategory)) {
    if (!updateItemCategory(listId, item.id, draft.category).ok) return false;
  }
  return updateList(listId, { shop: draft.name }).ok;
}
