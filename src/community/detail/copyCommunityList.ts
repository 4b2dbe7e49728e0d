/*
 * Turns a public list into a new private one in the local lists. The places are first reduced to
 * items that can be copied, then the list is created, filled and made active, in that order,
 * because the later steps need the id that addList returns.
 */
import { listOperations } from "../../lists/listOperations";
import type { NewItem } from "../../lists/rules/addItems";
import { formatPlaceCount } from "../../map/vicinity";
import { otherCategory } from "../../state/listModel/categoryLevels";
import { showToast } from "../../state/toast";
import type { CommunityList, CommunityPlace } from "../../sync/calls/community";
import { isPoint } from "../../utils/geo";

const communityItemSource = "community";

/**
 * Drops places without a name or coordinates. The filter returns a new array, so the sort leaves
 * the caller's places in their order.
 */
function communityPlacesAsItems(places: readonly CommunityPlace[]): NewItem[] {
  return places
    .filter((place) => place.name && isPoint(place))
    .sort((a, b) => a.sortOrder - b.sortOrder)
    .map(({ name, address, note, lat, lng }) => {
      return {
        name,
        addr: address || null,
        notes: note,
        lat,
        lng,
        source: communityItemSource,
        category: otherCategory,
      };
    });
}

/** Makes a plain new list of the user's out of a public one, and returns its id. */
export function copyCommunityList(list: CommunityList): string | null {
  const { title: name, emoji, description } = list;
  const items = communityPlacesAsItems(list.places);
  // Checked before anything is created, so a refused copy leaves no empty list behind.
  if (!name || !items.length) {
    showToast("V seznamu nejsou místa ke zkopírování");
    return null;
  }
  const added = listOperations.addList({
    name,
    emoji: emoji || "📍",
    description,
    source: communityItemSource,
  });
  if (!added.ok) return null;
  listOperations.addItems(added.id, items);
  listOperations.setActive(added.id);
  // Counts the items after filtering, so five places of which one has no name are reported as
  // four.
  showToast(`Zkopírováno · ${formatPlaceCount(items.length)}`);
  return added.id;
}
