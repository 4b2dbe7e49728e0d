import { Fragment } from "react";
import { childItems } from "../../state/listModel/itemTree";
import type { ListItem } from "../../state/types";
import type { Room } from "../rows/dragParts";
import { SortableLevel } from "../rows/SortableLevel";
import { SubItemAdd } from "../rows/SubItemAdd";
import { useBoard, useRowTree } from "./BoardContext";
import { BoardRow } from "./BoardRow";
import { inlineItems } from "./boardOrder";

interface RowsProps {
  items: readonly ListItem[];
  depth?: number;
  movable?: boolean;
  room?: Room;
}

const noItems: readonly ListItem[] = [];

/** Rows of one level, each followed by its inline sub-items. */
export function Rows({ items, depth = 0, movable = true, room }: RowsProps) {
  const { prefs } = useBoard();
  const { list, isExpanded, onAddSubItems } = useRowTree();
  return items.map((item, index) => {
    const subItems = prefs.subItems ? childItems(list.items, item.id) : noItems;
    const expanded = isExpanded?.(item);
    const shown = expanded ? inlineItems(list, item.id, prefs) : noItems;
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
        {shown.length > 0 && (
          <SortableLevel id={item.id} items={shown}>
            <Rows items={shown} depth={depth + 1} />
          </SortableLevel>
        )}
        {expanded && onAddSubItems && (
          // biome-ignore lint/a11y/useAriaPropsSupportedByRole: list items support it since ARIA 1.1
          <li aria-level={depth + 2}>
            <SubItemAdd
              parentId={item.id}
              parentName={item.name}
              depth={depth + 1}
              onAdd={(names) => onAddSubItems(item, names)}
            />
          </li>
        )}
      </Fragment>
    );
  });
}
