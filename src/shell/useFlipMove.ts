import { type RefObject, useCallback, useLayoutEffect, useRef } from "react";
import { rowTravel } from "./rowTravel";

/**
 * FLIP animation for list rows. Call the returned function with the row ids just before reordering.
 */
export function useFlipMove(container: RefObject<HTMLElement | null>) {
  const captured = useRef<Map<string, DOMRect> | null>(null);
  const endMoves = useRef(() => {});

  useLayoutEffect(() => {
    const rects = captured.current;
    const list = container.current;
    if (!rects || !list) return;
    captured.current = null;
    endMoves.current();
    endMoves.current = moveRows(rects, list);
  });

  return useCallback(
    (ids: readonly string[] = []) => {
      const rows = [...rowsById(container.current)].filter(([id]) => ids.includes(id));
      captured.current = new Map(rows.map(([id, row]) => [id, row.getBoundingClientRect()]));
    },
    [container],
  );
}

function rowsById(list: HTMLElement | null): Map<string, HTMLElement> {
  const rows = new Map<string, HTMLElement>();
  for (const element of list?.querySelectorAll<HTMLElement>("[data-item-id]") ?? []) {
    if (element.dataset.itemId) rows.set(element.dataset.itemId, element.closest("li") ?? element);
  }
  return rows;
}

/** Starts the animations. Returns the function that skips to their end. */
function moveRows(rects: Map<string, DOMRect>, list: HTMLElement): () => void {
  const visible = list.getBoundingClientRect();
  const moves = [...rowsById(list)].flatMap(([id, row]) => {
    const from = rects.get(id);
    const travel = from && rowTravel(from, row.getBoundingClientRect(), visible);
    return travel ? [{ row, ...travel }] : [];
  });
  const clipAgain = showOverflow(
    moves.map(({ row }) => row),
    list,
  );
  const animations = moves.map(({ row, keyframes, options }) => row.animate(keyframes, options));
  Promise.allSettled(animations.map(({ finished }) => finished)).then(clipAgain);
  return () => {
    for (const animation of animations) animation.cancel();
    clipAgain();
  };
}

/** Unclips the groups that rows move across. Returns the function that restores them. */
function showOverflow(rows: HTMLElement[], list: HTMLElement): () => void {
  const groups = new Set<HTMLElement>();
  for (const row of rows) {
    for (let group = row.parentElement; group && group !== list; group = group.parentElement) {
      if (getComputedStyle(group).overflow !== "visible") groups.add(group);
    }
  }
  const clipped = [...groups].map((group) => ({ group, overflow: group.style.overflow }));
  for (const { group } of clipped) group.style.overflow = "visible";
  return () => {
    for (const { group, overflow } of clipped.splice(0)) group.style.overflow = overflow;
  };
}
