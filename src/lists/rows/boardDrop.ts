/** The one group of a board without headings. */
export const flatGroupKey = "__flat";

export interface DragGroup {
  key: string;
  ids: readonly string[];
}

/** Where a dragged row has been dropped. */
export interface Drop {
  itemId: string;
  /** Its level in the new order, with the ticked rows under the groups. */
  ids: readonly string[];
  /** The row that now follows; null at the end of its group. */
  beforeId: string | null;
  /** The group's category, where there are any. */
  category: string | null;
}

interface DropTarget {
  /** The row or group under the dragged row. */
  overId: string;
  /** Whether the dragged row's centre lies under that of the row below it. */
  below: boolean;
}

export const groupUnder = (groups: readonly DragGroup[], id: string): DragGroup | undefined =>
  groups.find(({ key, ids }) => key === id || ids.includes(id));

/** Where a row enters a group that it has not come from. */
export function insertionIndex({ ids }: DragGroup, { overId, below }: DropTarget): number {
  const over = ids.indexOf(overId);
  return over < 0 ? ids.length : over + Number(below);
}

function moved(ids: readonly string[], id: string, index: number): string[] {
  return ids.filter((other) => other !== id).toSpliced(index, 0, id);
}

const after = (ids: readonly string[], id: string) => ids[ids.indexOf(id) + 1] ?? null;

interface LevelDrop extends DropTarget {
  itemId: string;
  groups: readonly DragGroup[];
  doneIds: readonly string[];
  /** In a list without headings the ticked rows may stand under the others. */
  standsAsDone: (id: string) => boolean;
}

/** A row of the board's own level was dropped. Null when that changes nothing. */
export function dropInLevel(drop: LevelDrop): Drop | null {
  const { itemId, overId, groups, doneIds, standsAsDone } = drop;
  const source = groupUnder(groups, itemId);
  if (!source || overId === itemId) return null;
  const target = groupUnder(groups, overId) ?? source;
  if (target === source && !source.ids.includes(overId)) return null;

  const index = target === source ? source.ids.indexOf(overId) : insertionIndex(target, drop);
  const ids = moved(target.ids, itemId, index);
  const level = groups.flatMap((group) => {
    if (group === target) return ids;
    return group.ids.filter((id) => id !== itemId);
  });
  if (target.key === flatGroupKey) {
    // The next row may be a ticked one that is only drawn there.
    const part = ids.filter((id) => standsAsDone(id) === standsAsDone(itemId));
    return { itemId, ids: level, beforeId: after(part, itemId), category: null };
  }
  return {
    itemId,
    ids: [...level, ...doneIds],
    beforeId: after(ids, itemId),
    category: target.key,
  };
}

/** A sub-item was dropped, which can only trade places with its siblings. */
export function dropAmongSiblings(
  itemId: string,
  siblings: readonly string[],
  overId: string,
): Drop | null {
  const index = siblings.indexOf(overId);
  if (index < 0 || overId === itemId) return null;
  const ids = moved(siblings, itemId, index);
  return { itemId, ids, beforeId: after(ids, itemId), category: null };
}
