import { SortableContext, verticalListSortingStrategy } from "@dnd-kit/sortable";
import { type ReactNode, useMemo } from "react";

interface SortableLevelProps {
  id: string;
  items: readonly { id: string }[];
  children: ReactNode;
}

/** A sortable context for sibling rows. */
export function SortableLevel({ id, items, children }: SortableLevelProps) {
  const order = items.map((item) => item.id).join("\n");
  // A new array would re-render every row.
  const ids = useMemo(() => order.split("\n"), [order]);
  return (
    <SortableContext id={id} items={ids} strategy={verticalListSortingStrategy}>
      {children}
    </SortableContext>
  );
}
