import { useSortable } from "@dnd-kit/sortable";
import { type PointerEvent, useLayoutEffect, useMemo } from "react";
import { ItemRow, type ItemRowProps } from "./ItemRow";

interface SortableItemRowProps extends ItemRowProps {
  /** Offset in px that opens a gap for a row dragged from another group. */
  shift?: number;
}

/** An `ItemRow` that can be dragged by its handle inside a `SortableLevel`. */
export function SortableItemRow({ shift = 0, ...row }: SortableItemRowProps) {
  const sortable = useSortable({ id: row.item.id });
  const { node, setNodeRef, transform, transition, isDragging, isSorting } = sortable;

  useLayoutEffect(() => {
    const style = node.current?.style;
    if (!style) return;
    const offset = transform?.y ?? shift;
    style.transform = offset ? `translateY(${offset}px)` : "";
    style.transition = transition ?? (isSorting ? "transform 200ms ease" : "");
    // The drag overlay shows the row instead.
    style.opacity = isDragging ? "0" : "";
  });

  const { listeners, setActivatorNodeRef } = sortable;
  const describedBy = sortable.attributes["aria-describedby"];
  const handleProps = useMemo(
    () => ({
      ...listeners,
      onPointerDown(event: PointerEvent) {
        listeners?.onPointerDown?.(event);
        // Framework7 takes a mouse that moves left for a swipe, which deletes the row.
        event.nativeEvent.stopPropagation();
      },
      ref: setActivatorNodeRef,
      "aria-describedby": describedBy,
    }),
    [listeners, setActivatorNodeRef, describedBy],
  );
  return <ItemRow handleProps={handleProps} {...row} sortableRef={setNodeRef} />;
}
