import { type ReactNode, useEffect, useRef, useState } from "react";
import type { ListItem } from "../../state/types";
import type { Room } from "../rows/dragParts";
import { blockSize } from "../rows/NearBlock";
import { watchNearness } from "../rows/nearPage";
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
  const [hasBeenNear, setHasBeenNear] = useState(false);
  const isNeeded = ({ id }: ListItem) => firstIds.has(id) || pinnedIds.has(id);
  const end = hasBeenNear ? items.length : items.findLastIndex(isNeeded) + 1;
  const blocks: ReactNode[] = [];
  for (let start = 0; start < end; start += blockSize) {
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
  const restCount = items.length - blocks.length * blockSize;
  if (restCount > 0) {
    blocks.push(<RestOfGroup key="rest" rowCount={restCount} onNear={setHasBeenNear} />);
  }
  if (!movable) return blocks;
  return (
    <SortableLevel id={id} items={items}>
      {blocks}
    </SortableLevel>
  );
}

interface RestOfGroupProps {
  rowCount: number;
  onNear: (near: true) => void;
}

/** One spacer for all blocks that have never been near the viewport: a long list has hundreds. */
function RestOfGroup({ rowCount, onNear }: RestOfGroupProps) {
  const spacer = useRef<HTMLUListElement>(null);
  useEffect(() => {
    if (spacer.current) return watchNearness(spacer.current, (near) => near && onNear(true));
  }, [onNear]);
  return <ul ref={spacer} style={{ height: `calc(var(--row-min) * ${rowCount})` }} />;
}
