import { useSortable } from "@dnd-kit/sortable";
import { useLayoutEffect } from "react";
import { ItemRow, type ItemRowProps } from "./ItemRow";

interface SortableItemRowProps extends ItemRowProps {
  /** How far the row makes room for one that comes from another group, in px. */
  shift?: number;
}

/** A row that can be dragged by its handle, among the rows of the sortable list around it. */
export function SortableItemRow({ shift = 0, ...row }: SortableItemRowProps) {
  const sortable = useSortable({ id: row.item.id });
  const { node, setNodeRef, transform, transition, isDragging, isSorting } = sortable;

  useLayoutEffect(() => {
    const style = node.current?.style;
    if (!style) return;
    const offset = transform?.y ?? shift;
    style.transform = offset ? `translateY(${offset}px)` : "";
    style.transition = transition ?? (isSorting ? "transform 200ms ease" : "");
    // The copy under the finger is the one to see.
    style.opacity = isDragging ? "0" : "";
  });

  return <ItemRow handleProps={sortable.listeners} {...row} sortableRef={setNodeRef} />;
}
