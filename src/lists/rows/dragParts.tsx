import { DragOverlay, useDndContext } from "@dnd-kit/core";
import { useAtomValue } from "jotai";
import { type ReactNode, useEffect } from "react";
import { createPortal } from "react-dom";
import { prefsAtom } from "../../state/prefs";
import type { DragGroup } from "./boardDrop";
import type { BoardDragState } from "./useBoardDrag";

/** Above Framework7's pages, below its sheets. */
const zIndex = 10_000;

/** Portal for the copy of the dragged row. */
export function RowDragOverlay({ children }: { children: ReactNode }) {
  const { animations } = useAtomValue(prefsAtom);
  return createPortal(
    <DragOverlay wrapperElement="ul" zIndex={zIndex} dropAnimation={animations ? undefined : null}>
      {children}
    </DragOverlay>,
    document.querySelector(".app") ?? document.body,
  );
}

/** Re-measures drop targets: rows shift when a drag hides sub-items or a group opens a gap. */
export function MeasureAgain({ after }: { after: string | undefined }) {
  const { measureDroppableContainers } = useDndContext();
  // biome-ignore lint/correctness/useExhaustiveDependencies: see above
  useEffect(() => measureDroppableContainers([]), [after, measureDroppableContainers]);
  return null;
}

export function dragGroupsOf(
  groups: readonly { key: string; items: readonly { id: string }[] }[],
): DragGroup[] {
  return groups.map(({ key, items }) => ({ key, ids: items.map(({ id }) => id) }));
}

/** The groups as they were at drag start, with their rows' current data. */
export function asLifted<Row>(groups: readonly DragGroup[], rowOf: (id: string) => Row | null) {
  return groups.map(({ key, ids }) => ({ key, items: ids.flatMap((id) => rowOf(id) ?? []) }));
}

/** The gap that a group opens for a row from another group: its start index and height. */
export interface Room {
  from: number;
  gap: number;
}

export function roomInGroup(drag: BoardDragState | null, key: string): Room | undefined {
  return drag?.target?.key === key ? { from: drag.target.index, gap: drag.gap } : undefined;
}
