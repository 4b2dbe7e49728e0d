import { SortableContext, verticalListSortingStrategy } from "@dnd-kit/sortable";
import { type ReactNode, useMemo } from "react";

interface SortableLevelProps {
  id: string;
  items: readonly { id: string }[];
  children: ReactNode;
}

/** Rows that can trade places. */
export function SortableLevel({ id, items, children }: SortableLevelProps) {
  const order = items.map((item) => item.id).join("\n");
  // A new array would redraw all the rows.
  const ids = useMemo(() => order.split("\n"), [order]);
  return (
    <SortableContext id={id} items={ids} strategy={verticalListSortingStrategy}>
      {children}
    </SortableContext>
  );
}
