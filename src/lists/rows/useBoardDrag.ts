import {
  type DndContextProps,
  type DragMoveEvent,
  type Modifier,
  PointerSensor,
  useSensor,
  useSensors,
} from "@dnd-kit/core";
import { useEffect, useState } from "react";
import { hapticTap } from "../../native/hapticTap";
import { dragAnnouncements } from "../../shell/dragAnnouncements";
import { type DragGroup, groupUnder, insertionIndex } from "./boardDrop";
import { rowUnderDrag } from "./rowUnderDrag";

/** A row under the finger. */
export interface BoardDrag {
  activeId: string;
  /** How deep it stands under the rows of its board. */
  depth: number;
  /** The groups as they were when the row was lifted; null for a sub-item. */
  groups: readonly DragGroup[] | null;
  /** The room that the row takes, in px. */
  gap: number;
  /** Another group that would take the row, and where. */
  target: { key: string; index: number } | null;
}

export interface DropEvent {
  drag: BoardDrag;
  overId: string;
  /** Whether the row's middle lies under that of what is below it. */
  below: boolean;
}

interface DragContextOptions {
  lift: (id: string) => Pick<BoardDrag, "depth" | "groups">;
  onDrop: (drop: DropEvent) => void;
  /** The name of a row or group, for screen readers. */
  nameOf: (id: string) => string | undefined;
}

const holdHandle = { activationConstraint: { delay: 250, tolerance: 5 } };
const autoScroll = { threshold: { x: 0, y: 0.15 }, interval: 16, acceleration: 30 };
const upAndDown: Modifier[] = [({ transform }) => ({ ...transform, x: 0 })];

/** Rows are dragged by their handles, up and down only. */
export function useBoardDrag() {
  const [drag, setDrag] = useState<BoardDrag | null>(null);
  const sensors = useSensors(useSensor(PointerSensor, holdHandle));
  useStillPage(drag !== null);

  const follow = (event: DragMoveEvent) =>
    setDrag((last) => {
      if (!last?.groups) return last;
      const overId = String(event.over?.id);
      const group = groupUnder(last.groups, overId);
      const isOwn = group?.ids.includes(last.activeId);
      const target =
        group && !isOwn
          ? { key: group.key, index: insertionIndex(group, { overId, below: isBelow(event) }) }
          : null;
      const { key, index } = last.target ?? {};
      return target?.key === key && target?.index === index ? last : { ...last, target };
    });

  const dragContext = ({ lift, onDrop, nameOf }: DragContextOptions): DndContextProps => ({
    sensors,
    autoScroll,
    accessibility: dragAnnouncements(nameOf),
    modifiers: upAndDown,
    collisionDetection: rowUnderDrag,
    onDragStart({ active, activatorEvent }) {
      hapticTap();
      const activeId = String(active.id);
      setDrag({ activeId, gap: roomOf(activatorEvent.target), target: null, ...lift(activeId) });
    },
    onDragOver(event) {
      hapticTap();
      follow(event);
    },
    onDragMove: follow,
    onDragCancel: () => setDrag(null),
    onDragEnd(event) {
      hapticTap();
      setDrag(null);
      const { over } = event;
      if (drag && over) onDrop({ drag, overId: String(over.id), below: isBelow(event) });
    },
  });
  return { drag, dragContext };
}

/** What the list loses in height without the row around this handle. */
function roomOf(handle: EventTarget | null): number {
  const row = handle instanceof Element && handle.closest("li");
  return row ? row.offsetHeight + Number.parseFloat(getComputedStyle(row).marginBottom) : 0;
}

function isBelow({ active, over }: Pick<DragMoveEvent, "active" | "over">): boolean {
  const rect = active.rect.current.translated;
  if (!rect || !over) return false;
  return rect.top + rect.height / 2 > over.rect.top + over.rect.height / 2;
}

/** The finger that drags must not scroll, swipe or pull what lies under it. */
function useStillPage(still: boolean): void {
  useEffect(() => {
    if (!still) return;
    const stop = (event: TouchEvent) => {
      event.stopPropagation();
      if (event.cancelable) event.preventDefault();
    };
    const options = { capture: true, passive: false };
    window.addEventListener("touchmove", stop, options);
    return () => window.removeEventListener("touchmove", stop, options);
  }, [still]);
}
