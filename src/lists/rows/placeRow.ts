import { shownCategoryOf } from "../../catalogue/categories";
import { categoryOf } from "../../state/listModel/categoryLevels";
import { changedSortOrders, type TreeRow } from "../../utils/rowTree";
import type { CategoryMap } from "../rules/cartSort";

export interface Place {
  category?: string | null;
  /** The row to insert before; without one, the end of the category or level. */
  beforeId?: string | null;
}

type Placed = TreeRow & { category?: string | null };

/**
 * Moves a row among its siblings, and into another category when one is named. Returns their new
 * sequence with a patch for each row that changes, or null when nothing does. With `categories`, a
 * row that only moves within its shown section keeps a category that this device doesn't know.
 */
export function placeRow<Row extends Placed>(
  siblings: readonly Row[],
  row: Row,
  { category, beforeId = null }: Place,
  categories?: CategoryMap,
) {
  if (row.id === beforeId) return null;
  const sectionOf = (placed: Placed) =>
    categories ? shownCategoryOf(placed, categories) : categoryOf(placed);
  const others = siblings.filter((sibling) => sibling !== row);
  const before = others.findIndex(({ id }) => id === beforeId);
  const last = others.findLastIndex((other) => sectionOf(other) === category);
  const index = before >= 0 ? before : last >= 0 ? last + 1 : others.length;
  const sequence = others.toSpliced(index, 0, row);
  const newCategory = category && category !== sectionOf(row) ? category : null;
  const patches = new Map<string, { sortOrder?: number; category?: string }>();
  for (const [id, sortOrder] of changedSortOrders(siblings, sequence))
    patches.set(id, { sortOrder });
  if (newCategory) patches.set(row.id, { ...patches.get(row.id), category: newCategory });
  if (!patches.size) return null;
  return { sequence, patches, recategorized: newCategory !== null };
}
