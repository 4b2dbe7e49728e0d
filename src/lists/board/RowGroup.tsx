import type { ReactNode } from "react";
import type { ListItem } from "../../state/types";
import type { Room } from "../rows/dragParts";
import { blockSize } from "../rows/NearBlock";
import { SortableLevel } from "../rows/SortableLevel";
import { RowBlock } from "./RowBlock";

interface RowGroupProps {
  id: string;
  items: readonly ListItem[];
  /** Rows rendered on mount, before their position is known. */
  firstIds: ReadonlySet<string>;
  /** Rows that stay rendered while off screen. */
  pinnedIds: ReadonlySet<string>;
  movable?: boolean;
  room?: Room;
}

/** One group's rows, split into virtualised blocks. */
export function RowGroup(props: RowGroupProps) {
  const { id, items, firstIds, pinnedIds, movable = true, room } = props;
  const blocks: ReactNode[] = [];
  for (let start = 0; start < items.length; start += blockSize) {
    const rows = items.slice(start, start + blockSize);
    blocks.push(
      <RowBlock
        key={start}
        items={rows}
        movable={movable}
        startsNear={rows.some((item) => firstIds.has(item.id))}
        pinned={rows.some((item) => pinnedIds.has(item.id))}
        room={room && { ...room, from: room.from - start }}
      />,
    );
  }
  if (!movable) return blocks;
  return (
    <SortableLevel id={id} items={items}>
      {blocks}
    </SortableLevel>
  );
}
