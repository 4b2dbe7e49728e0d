import { memo } from "react";
import { ItemRow, type ItemRowProps } from "../../lists/rows/ItemRow";
import { SortableItemRow } from "../../lists/rows/SortableItemRow";
import type { BoardRow } from "./rowGroups";

/** An absent handler disables that action. */
export interface RowActions {
  onToggle: (id: string) => void;
  onOpen: (id: string) => void;
  onRemove?: (id: string) => void;
  onExpand?: (id: string, expanded: boolean) => void;
}

interface RecipeBoardRowProps {
  row: BoardRow;
  /** The number or mark of a step, in place of a product image. */
  badge: string | undefined;
  /** Absent for the drag overlay. */
  actions?: RowActions;
  subRows?: readonly BoardRow[];
  depth?: number;
  expanded?: boolean;
  sortable?: boolean;
  /** How far it makes room for the dragged row, in px. */
  shift?: number;
}

export const RecipeBoardRow = memo(function RecipeBoardRow(props: RecipeBoardRowProps) {
  const { row, badge, actions, subRows, depth, expanded, sortable, shift } = props;
  const look = {
    item: row,
    icon: badge && <span className="recipe-step-badge">{badge}</span>,
    className: badge && "recipe-step",
  };
  if (!actions) {
    return (
      <ItemRow
        {...look}
        className={`${look.className ?? ""} is-dragged`}
        handleProps={{ disabled: true }}
      />
    );
  }

  const { onToggle, onOpen, onRemove, onExpand } = actions;
  const rowProps: ItemRowProps = {
    ...look,
    depth,
    subItems: subRows,
    subExpanded: expanded,
    toggleHaptic: false,
    onToggle: () => onToggle(row.id),
    onDetail: () => onOpen(row.id),
    onRemove: onRemove && (() => onRemove(row.id)),
    onSubItems: onExpand && (() => onExpand(row.id, !expanded)),
  };
  return sortable ? <SortableItemRow {...rowProps} shift={shift} /> : <ItemRow {...rowProps} />;
});
