/** Key of the only group in an ungrouped board. */
export const flatGroupKey = "__flat";

export interface DragGroup {
  key: string;
  ids: readonly string[];
}

/** The result of a drop. */
export interface Drop {
  itemId: string;
  /** The level's ids in their new order, ticked rows last. */
  ids: readonly string[];
  /** The row that now follows it; null at the end of its group. */
  beforeId: string | null;
  /** The target category; null in an ungrouped list. */
  category: string | null;
}

interface DropTarget {
  /** The row or group under the dragged row. */
  overId: string;
  /** Whether the dragged row's centre is below the target's centre. */
  below: boolean;
}

export const groupUnder = (groups: readonly DragGroup[], id: string): DragGroup | undefined =>
  groups.find(({ key, ids }) => key === id || ids.includes(id));

/** Where a row is inserted into another group. */
export function insertionIndex({ ids }: DragGroup, { overId, below }: DropTarget): number {
  const over = ids.indexOf(overId);
  return over < 0 ? ids.length : over + Number(below);
}

function moved(ids: readonly string[], id: string, index: number): string[] {
  return ids.filter((other) => other !== id).toSpliced(index, 0, id);
}

type IsThere = (id: string) => boolean;

const after = (ids: readonly string[], id: string, isThere: IsThere = () => true) =>
  ids.slice(ids.indexOf(id) + 1).find(isThere) ?? null;

interface LevelDrop extends DropTarget {
  itemId: string;
  groups: readonly DragGroup[];
  doneIds: readonly string[];
  /** Whether a row is sorted among the ticked ones. */
  standsAsDone: (id: string) => boolean;
  /** False for a row that is still shown, but that somebody else has just deleted. */
  isThere?: IsThere;
}

/** Resolves the drop of a top-level row. Null when it changes nothing. */
export function dropInLevel(drop: LevelDrop): Drop | null {
  const { itemId, overId, groups, doneIds, standsAsDone, isThere } = drop;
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
    // Ticked rows are only displayed last, so they can't serve as `beforeId` of an open one.
    const part = ids.filter((id) => standsAsDone(id) === standsAsDone(itemId));
    return { itemId, ids: level, beforeId: after(part, itemId, isThere), category: null };
  }
  return {
    itemId,
    ids: [...level, ...doneIds],
    beforeId: after(ids, itemId, isThere),
    category: target.key,
  };
}

/** Resolves the drop of a sub-item, which can only move among its siblings. */
export function dropAmongSiblings(
  itemId: string,
  siblings: readonly string[],
  overId: string,
  isThere?: IsThere,
): Drop | null {
  const index = siblings.indexOf(overId);
  if (index < 0 || overId === itemId) return null;
  const ids = moved(siblings, itemId, index);
  return { itemId, ids, beforeId: after(ids, itemId, isThere), category: null };
}
