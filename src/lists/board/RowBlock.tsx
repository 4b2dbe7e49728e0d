import { memo } from "react";
import type { ListItem } from "../../state/types";
import { sameElements } from "../../utils/sameElements";
import type { Room } from "../rows/dragParts";
import { NearBlock } from "../rows/NearBlock";
import { Rows } from "./Rows";

interface RowBlockProps {
  items: readonly ListItem[];
  movable: boolean;
  room: Room | undefined;
  startsNear: boolean;
  pinned: boolean;
}

/** A block of rows that is rendered only near the viewport. */
export const RowBlock = memo(function RowBlock(props: RowBlockProps) {
  const { items, movable, room, startsNear, pinned } = props;
  return (
    <NearBlock rowCount={items.length} startsNear={startsNear} pinned={pinned}>
      <Rows items={items} movable={movable} room={room} />
    </NearBlock>
  );
}, arePropsEqual);

function arePropsEqual(last: RowBlockProps, next: RowBlockProps): boolean {
  return (
    last.pinned === next.pinned && last.room === next.room && sameElements(last.items, next.items)
  );
}
