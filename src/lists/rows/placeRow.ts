import { categoryOf } from "../../state/listModel/categoryLevels";
import type { TreeRow } from "../../utils/rowTree";

export interface Place {
  category?: string | null;
  /** The row to insert before; without one, the end of the category or level. */
  beforeId?: string | null;
}

type Placed = TreeRow & { category?: string | null };

/**
 * Moves a row among its siblings, and into another category when one is named. Returns their new
 * sequence with a patch for each row that changes, or null when nothing does.
 */
export function placeRow<Row extends Placed>(
  siblings: readonly Row[],
  row: Row,
  { category, beforeId = null }: Place,
) {
  if (row.id === beforeId) return null;
  const others = siblings.filter((sibling) => sibling !== row);
  const sequence = others.toSpliced(indexAmong(others, { category, beforeId }), 0, row);
  const newCategory = category && category !== categoryOf(row) ? category : null;
  if (!newCategory && sequence.every((sibling, index) => sibling === siblings[index])) return null;

  const patches = new Map<string, { sortOrder?: number; category?: string }>();
  sequence.forEach((sibling, sortOrder) => {
    if (sibling.sortOrder !== sortOrder) patches.set(sibling.id, { sortOrder });
  });
  if (newCategory) patches.set(row.id, { ...patches.get(row.id), category: newCategory });
  return { sequence, patches, recategorized: newCategory !== null };
}

function indexAmong(others: readonly Placed[], { category, beforeId }: Place): number {
  const before = others.findIndex(({ id }) => id === beforeId);
  if (before >= 0) return before;
  const last = category ? others.findLastIndex((other) => categoryOf(other) === category) : -1;
  return last >= 0 ? last + 1 : others.length;
}
