import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from "react";
import { watchNearness } from "./nearPage";

interface RowBlockProps {
  rowCount: number;
  /** Whether it is drawn before anybody knows where it lies. */
  startsNear: boolean;
  /** Keeps it drawn, wherever it lies. */
  pinned: boolean;
  /** Called only when the rows are drawn. */
  children: () => ReactNode;
}

/**
 * Some rows of a list. They are drawn while they are near the visible part of the page; from far they
 * only take their room, so that a long list costs no more than a short one.
 */
export function RowBlock({ rowCount, startsNear, pinned, children }: RowBlockProps) {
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

  if (near || pinned) return <ul ref={block}>{children()}</ul>;
  return <ul ref={block} style={{ height: `calc(${rowHeight} * ${rowCount})` }} />;
}
