import { useAtomValue } from "jotai";
import { memo } from "react";
import type { Items } from "../../state/listModel/itemTree";
import { remoteFlashAtom } from "../../state/remoteFlash";
import type { ListItem } from "../../state/types";
import { ItemRow, type ItemRowProps } from "../rows/ItemRow";
import { SortableItemRow } from "../rows/SortableItemRow";
import { useBoard } from "./BoardContext";

interface BoardRowProps {
  item: ListItem;
  subItems: readonly ListItem[];
  /** Passed only to rows whose price is rolled up from their sub-items. */
  allItems?: Items;
  depth: number;
  /** Undefined when this board doesn't show sub-items inline. */
  expanded?: boolean;
  /** False for ticked rows in the trailing group. */
  movable: boolean;
  /** Offset in px that opens a gap for the dragged row. */
  shift: number;
}

/**
 * Connects an `ItemRow` to its board. Re-renders only when its item or the board's mode changes.
 */
export const BoardRow = memo(function BoardRow(props: BoardRowProps) {
  const { item, subItems, allItems, depth, expanded, movable, shift } = props;
  const board = useBoard();
  const remoteAt = useAtomValue(remoteFlashAtom).items[item.id] ?? 0;
  const revealedAt = board.revealed?.itemId === item.id ? board.revealed.at : 0;
  const selecting = board.selection !== null;
  const selectable = selecting && depth === 0;
  const place = board.placeOf(item);
  const act = (action: ((item: ListItem) => void) | undefined) => action && (() => action(item));

  const row: ItemRowProps = {
    item,
    subItems,
    allItems,
    depth,
    subExpanded: expanded,
    showItemColor: board.isBasket
      ? board.prefs.showItemColorsInBasket
      : board.prefs.showItemColorsInCart,
    strongItemColor: board.isBasket,
    remote: Math.max(remoteAt, revealedAt),
    showAttribution: board.authors !== null,
    sharedUsers: board.authors ?? undefined,
    showSource: board.prefs.showImportSource,
    rating: item.rating,
    onToggle: act(selectable ? board.onSelect : board.onTap),
    selected: selectable ? board.selection?.has(item.id) : undefined,
    onLongPress: selecting || depth > 0 ? undefined : act(board.onLongPress),
    onRemove: selecting ? undefined : act(board.onRemove),
    onDetail: selecting || place ? undefined : act(board.onDetail),
    onPlace: selecting || !place ? undefined : act(board.onPlace),
    icon: place?.icon,
    placeView: place?.view,
    onSubItems:
      selecting || !board.onSubItems
        ? undefined
        : () => board.onSubItems?.(item, Boolean(expanded)),
  };
  if (!movable || !board.handles) return <ItemRow {...row} />;
  if (board.handles === "preview") return <ItemRow {...row} handleProps={{ disabled: true }} />;
  return selecting ? (
    <SortableItemRow {...row} shift={shift} handleProps={undefined} />
  ) : (
    <SortableItemRow {...row} shift={shift} />
  );
});
