import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from "react";
import { watchNearness } from "./nearPage";

/** Few enough to be rendered within one frame while the page scrolls. */
export const blockSize = 5;

interface NearBlockProps {
  rowCount: number;
  /** Whether it is rendered before its position is known. */
  startsNear: boolean;
  /** Keeps it rendered while off screen. */
  pinned: boolean;
  children: ReactNode;
}

/**
 * Virtualises a few rows: far from the viewport they are replaced by a spacer of the same height,
 * so a long list costs no more than a short one.
 */
export function NearBlock({ rowCount, startsNear, pinned, children }: NearBlockProps) {
  const block = useRef<HTMLUListElement>(null);
  const [near, setNear] = useState(startsNear);
  const [rowHeight, setRowHeight] = useState("var(--row-min)");

  const follow = useEffectEvent((isNear: boolean, height: number) => {
    if (isNear) setNear(true);
    else if (!block.current?.contains(document.activeElement)) {
      setNear(false);
      setRowHeight(`${height / rowCount}px`);
    }
  });
  useEffect(() => {
    if (block.current) return watchNearness(block.current, (near, height) => follow(near, height));
  }, []);

  if (!near && !pinned) {
    return <ul ref={block} style={{ height: `calc(${rowHeight} * ${rowCount})` }} />;
  }
  return <ul ref={block}>{children}</ul>;
}
