import { DragOverlay, useDndContext } from "@dnd-kit/core";
import { useAtomValue } from "jotai";
import { type ReactNode, useEffect } from "react";
import { createPortal } from "react-dom";
import { prefsAtom } from "../../state/prefs";
import type { DragGroup } from "./boardDrop";
import type { BoardDrag } from "./useBoardDrag";

/** Over Framework7's pages, under its sheets. */
const zIndex = 10_000;

/** Holds the copy of a row that follows the finger. */
export function RowDragOverlay({ children }: { children: ReactNode }) {
  const { animations } = useAtomValue(prefsAtom);
  return createPortal(
    <DragOverlay wrapperElement="ul" zIndex={zIndex} dropAnimation={animations ? undefined : null}>
      {children}
    </DragOverlay>,
    document.querySelector(".app") ?? document.body,
  );
}

/** Rows have moved when sub-rows were hidden for the drag, and when a group makes room. */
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

/** Groups as they were when a row was lifted, with what their rows have become since. */
export function asLifted<Row>(groups: readonly DragGroup[], rowOf: (id: string) => Row | null) {
  return groups.map(({ key, ids }) => ({ key, items: ids.flatMap((id) => rowOf(id) ?? []) }));
}

/** Makes room for a row that comes from elsewhere: how much, and from which row on. */
export interface Room {
  from: number;
  gap: number;
}

export function roomInGroup(drag: BoardDrag | null, key: string): Room | undefined {
  return drag?.target?.key === key ? { from: drag.target.index, gap: drag.gap } : undefined;
}
