import { useDroppable } from "@dnd-kit/core";
import { memo, type ReactNode } from "react";
import { CategoryIcon } from "../../catalogue/CategoryIcon";
import { ChevronDownIcon } from "../../shell/icons";
import type { ItemCategory } from "../../state/types";
import "./rowGroups.css";
import { groupData } from "./rowUnderDrag";

interface CategoryToggleProps {
  /** The category key. */
  groupKey: string;
  category: ItemCategory | undefined;
  count: number;
  open: boolean;
  onFold: (key: string, folded: boolean) => void;
}

interface CategorySectionProps extends CategoryToggleProps {
  /** Shown at the end of the heading. */
  tools?: ReactNode;
  /** Shown in place of the rows when there are none. */
  emptyHint: ReactNode;
  children: ReactNode;
}

/** A collapsible category with its rows. Also a drop target for rows of other categories. */
export function CategorySection({ tools, emptyHint, children, ...toggle }: CategorySectionProps) {
  const { groupKey, category, count, open } = toggle;
  const { setNodeRef } = useDroppable({ id: groupKey, data: groupData });
  return (
    <section ref={setNodeRef} className="group" aria-label={category?.name ?? ""}>
      <div className="group-head">
        <CategoryToggle {...toggle} />
        {tools}
      </div>
      <div className="group-rows" inert={!open}>
        <div>{count > 0 ? children : emptyHint}</div>
      </div>
    </section>
  );
}

const CategoryToggle = memo(function CategoryToggle(props: CategoryToggleProps) {
  const { groupKey, category, count, open, onFold } = props;
  return (
    <button
      type="button"
      className="group-toggle"
      aria-expanded={open}
      onClick={() => onFold(groupKey, open)}
    >
      <CategoryIcon category={category} />
      <span className="group-name">{category?.name}</span>
      <span className="count">{count}</span>
      <ChevronDownIcon />
    </button>
  );
});
