import { memo, useEffect, useEffectEvent, useRef, useState } from "react";
import type { ListItem } from "../../state/types";
import { sameElements } from "../../utils/sameElements";
import type { Room } from "../rows/dragParts";
import { watchNearness } from "./nearPage";
import { Rows } from "./Rows";

interface RowBlockProps {
  items: readonly ListItem[];
  movable: boolean;
  room: Room | undefined;
  /** Whether it is drawn before anybody knows where it lies. */
  startsNear: boolean;
  /** Keeps it drawn, wherever it lies. */
  pinned: boolean;
}

/**
 * Some rows of a list. They are drawn while they are near the visible part of the page; from far they
 * only take their room, so that a long list costs no more than a short one.
 */
export const RowBlock = memo(function RowBlock(props: RowBlockProps) {
  const { items, movable, room, startsNear, pinned } = props;
  const block = useRef<HTMLUListElement>(null);
  const [near, setNear] = useState(startsNear);
  const [rowHeight, setRowHeight] = useState("var(--row-min)");

  const follow = useEffectEvent((isNear: boolean, height: number) => {
    if (isNear) setNear(true);
    else if (!block.current?.contains(document.activeElement)) {
      setNear(false);
      setRowHeight(`${height / items.length}px`);
    }
  });
  useEffect(() => {
    if (block.current) return watchNearness(block.current, (near, height) => follow(near, height));
  }, []);

  if (!near && !pinned) {
    return <ul ref={block} style={{ height: `calc(${rowHeight} * ${items.length})` }} />;
  }
  return (
    <ul ref={block}>
      <Rows items={items} movable={movable} room={room} />
    </ul>
  );
}, drawsTheSame);

function drawsTheSame(last: RowBlockProps, next: RowBlockProps): boolean {
  return (
    last.pinned === next.pinned && last.room === next.room && sameElements(last.items, next.items)
  );
}
