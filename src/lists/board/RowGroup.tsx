import { SortableContext, verticalListSortingStrategy } from "@dnd-kit/sortable";
import { Fragment, type ReactNode, useMemo } from "react";
import type { ListItem, Prefs, ShoppingList } from "../../state/types";
import { childItems } from "../itemTree";
import { BoardRow } from "./BoardRow";
import { inlineItems } from "./boardOrder";
import { RowBlock } from "./RowBlock";
import { SubItemAdd } from "./SubItemAdd";

/** What is the same for all rows of a board. */
export interface RowTree {
  list: ShoppingList;
  prefs: Prefs;
  /** Whether a row shows its sub-items; absent when they are not drawn on this board. */
  isExpanded?: (item: ListItem) => boolean;
  /** Absent when nothing can be added. */
  onAddSubItem?: (parent: ListItem, name: string) => void;
  /** Rows that are drawn even where nobody sees them. */
  pinnedIds: ReadonlySet<string>;
}

/** Makes room for a row that comes from elsewhere: how much, and from which row on. */
interface Room {
  from: number;
  gap: number;
}

interface RowGroupProps {
  tree: RowTree;
  id: string;
  items: readonly ListItem[];
  /** How many rows stand above the group. */
  rowsAbove: number;
  movable?: boolean;
  room?: Room;
}

/** Few enough to be drawn within one frame while the page scrolls. */
const blockSize = 5;
/** As many as the tallest phone shows. */
const firstRows = 20;

/** The rows of one group, with what stands under them. */
export function RowGroup(props: RowGroupProps) {
  const { tree, id, items, rowsAbove, movable = true, room } = props;
  const blocks: ReactNode[] = [];
  for (let start = 0; start < items.length; start += blockSize) {
    const rows = items.slice(start, start + blockSize);
    blocks.push(
      <RowBlock
        key={start}
        rowCount={rows.length}
        startsNear={rowsAbove + start < firstRows}
        pinned={rows.some((item) => tree.pinnedIds.has(item.id))}
      >
        {() => (
          <Rows
            tree={tree}
            items={rows}
            depth={0}
            movable={movable}
            room={room && { ...room, from: room.from - start }}
          />
        )}
      </RowBlock>,
    );
  }
  if (!movable) return blocks;
  return (
    <SortableLevel id={id} items={items}>
      {blocks}
    </SortableLevel>
  );
}

interface RowsProps {
  tree: RowTree;
  items: readonly ListItem[];
  depth: number;
  movable: boolean;
  room?: Room;
}

const noItems: readonly ListItem[] = [];

function Rows({ tree, items, depth, movable, room }: RowsProps) {
  const { list, prefs, isExpanded, onAddSubItem } = tree;
  return items.map((item, index) => {
    const subItems = prefs.subItems ? childItems(list.items, item.id) : noItems;
    const expanded = isExpanded?.(item);
    return (
      <Fragment key={item.id}>
        <BoardRow
          item={item}
          subItems={subItems}
          allItems={prefs.subItemsPriceInParent && subItems.length ? list.items : undefined}
          depth={depth}
          expanded={expanded}
          movable={movable}
          shift={room && index >= room.from ? room.gap : 0}
        />
        {expanded && subItems.length > 0 && (
          <SortableLevel id={item.id} items={inlineItems(list, item.id, prefs)}>
            <Rows tree={tree} items={inlineItems(list, item.id, prefs)} depth={depth + 1} movable />
          </SortableLevel>
        )}
        {expanded && onAddSubItem && (
          <li>
            <SubItemAdd
              parentName={item.name}
              depth={depth + 1}
              onAdd={(name) => onAddSubItem(item, name)}
            />
          </li>
        )}
      </Fragment>
    );
  });
}

interface SortableLevelProps {
  id: string;
  items: readonly ListItem[];
  children: ReactNode;
}

/** Rows that can trade places. */
function SortableLevel({ id, items, children }: SortableLevelProps) {
  const order = items.map((item) => item.id).join("\n");
  // A new array would redraw all the rows.
  const ids = useMemo(() => order.split("\n"), [order]);
  return (
    <SortableContext id={id} items={ids} strategy={verticalListSortingStrategy}>
      {children}
    </SortableContext>
  );
}
