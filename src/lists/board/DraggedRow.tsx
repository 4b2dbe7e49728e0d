import { DragOverlay } from "@dnd-kit/core";
import { createPortal } from "react-dom";
import { childItems, liveItemById } from "../../state/listModel/itemTree";
import type { ShoppingList } from "../../state/types";
import { ItemRow } from "../rows/ItemRow";
import type { BoardDrag } from "../rows/useBoardDrag";
import { useBoard } from "./BoardContext";

/** Over the kit's pages, under its sheets. */
const zIndex = 10_000;

/** The copy of a row that follows the finger, over everything else. */
export function DraggedRow({ drag, list }: { drag: BoardDrag | null; list: ShoppingList }) {
  const { prefs, isBasket } = useBoard();
  const item = drag && liveItemById(list.items, drag.activeId);
  return createPortal(
    <DragOverlay
      wrapperElement="ul"
      zIndex={zIndex}
      dropAnimation={prefs.animations ? undefined : null}
    >
      {item && (
        <ItemRow
          item={item}
          subItems={childItems(list.items, item.id)}
          depth={drag.depth}
          className="is-dragged"
          rating={item.rating}
          showItemColor={isBasket ? prefs.showItemColorsInBasket : prefs.showItemColorsInCart}
          strongItemColor={isBasket}
          handleProps={{}}
        />
      )}
    </DragOverlay>,
    document.querySelector(".app") ?? document.body,
  );
}
