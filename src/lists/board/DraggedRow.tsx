import { childItems, liveItemById } from "../../state/listModel/itemTree";
import type { ShoppingList } from "../../state/types";
import { RowDragOverlay } from "../rows/dragParts";
import { ItemRow } from "../rows/ItemRow";
import type { BoardDragState } from "../rows/useBoardDrag";
import { useBoard } from "./BoardContext";

/** The drag overlay: a copy of the dragged row. */
export function DraggedRow({ drag, list }: { drag: BoardDragState | null; list: ShoppingList }) {
  const { prefs, isBasket, placeOf } = useBoard();
  const item = drag && liveItemById(list.items, drag.activeId);
  const place = item && placeOf(item);
  return (
    <RowDragOverlay>
      {item && (
        <ItemRow
          item={item}
          subItems={childItems(list.items, item.id)}
          icon={place?.icon}
          placeView={place?.view}
          depth={drag.depth}
          className="is-dragged"
          rating={item.rating}
          showItemColor={isBasket ? prefs.showItemColorsInBasket : prefs.showItemColorsInCart}
          strongItemColor={isBasket}
          handleProps={{ disabled: true }}
        />
      )}
    </RowDragOverlay>
  );
}
