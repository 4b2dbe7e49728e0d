import { memo } from "react";
import { mapSymbolEmoji } from "../../catalogue/mapSymbols";
import { useMapSymbols } from "../../catalogue/useMapSymbols";
import { ItemRow, type ItemRowProps } from "../../lists/rows/ItemRow";
import { SortableItemRow } from "../../lists/rows/SortableItemRow";
import type { MapPlace } from "../../state/types";
import { hasPlaceCoords } from "../../utils/geo";

export type PlaceActions = Record<
  "toggle" | "remove" | "overview" | "edit" | "showOnMap",
  (place: MapPlace) => void
>;

interface SavedPlaceRowProps {
  place: MapPlace;
  /** Absent for the copy that follows the finger. */
  actions?: PlaceActions;
  movable?: boolean;
  /** How far it makes room for the dragged row, in px. */
  shift?: number;
}

export const editPlaceLabel = ({ name }: MapPlace) => `Upravit místo ${name}`;

export const SavedPlaceRow = memo(function SavedPlaceRow(props: SavedPlaceRowProps) {
  const { place, actions, movable = false, shift } = props;
  const { symbols } = useMapSymbols();
  const { id, name, addr, sharedBy, checked } = place;
  const row: ItemRowProps = {
    item: { id, name, checked, qty: [addr, sharedBy].filter(Boolean).join(" · ") },
    icon: mapSymbolEmoji(place.symbol, symbols),
    rating: place.rating,
    mapLost: !hasPlaceCoords(place),
  };
  if (!actions)
    return <ItemRow {...row} className="saved-place is-dragged" handleProps={{ disabled: true }} />;

  const Row = movable ? SortableItemRow : ItemRow;
  return (
    <Row
      {...row}
      {...(movable && { shift })}
      className="saved-place"
      editLabel={editPlaceLabel(place)}
      onToggle={() => actions.toggle(place)}
      onRemove={() => actions.remove(place)}
      onPlace={() => actions.overview(place)}
      onEdit={() => actions.edit(place)}
      onShowMap={() => actions.showOnMap(place)}
    />
  );
});
