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

/** Some rows of a board, rendered only near the visible part of the page. */
export const RowBlock = memo(function RowBlock(props: RowBlockProps) {
  const { items, movable, room, startsNear, pinned } = props;
  return (
    <NearBlock rowCount={items.length} startsNear={startsNear} pinned={pinned}>
      <Rows items={items} movable={movable} room={room} />
    </NearBlock>
  );
}, drawsTheSame);

function drawsTheSame(last: RowBlockProps, next: RowBlockProps): boolean {
  return (
    last.pinned === next.pinned && last.room === next.room && sameElements(last.items, next.items)
  );
}
