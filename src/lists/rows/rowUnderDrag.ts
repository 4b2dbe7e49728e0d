import type { CollisionDetection, DroppableContainer } from "@dnd-kit/core";

/** Marks the sections of a board among what a row can be dropped on. */
export const groupData = { isGroup: true };

/** The rows among which a row is sorted: those of one group, or the sub-items of one item. */
const levelOf = ({ data }: Pick<DroppableContainer, "data">) => data.current?.sortable?.containerId;

/**
 * What lies under the middle of the dragged row: the nearest row of the nearest group, or that group
 * where it shows no rows. A sub-item meets only its siblings.
 */
export const rowUnderDrag: CollisionDetection = (drag) => {
  const { active, collisionRect, droppableRects, droppableContainers } = drag;
  const middle = collisionRect.top + collisionRect.height / 2;

  const nearest = (
    targets: DroppableContainer[],
    distance: (top: number, bottom: number) => number,
  ) => {
    let found: DroppableContainer | undefined;
    let least = Number.POSITIVE_INFINITY;
    for (const target of targets) {
      const rect = droppableRects.get(target.id);
      const away = rect ? distance(rect.top, rect.top + rect.height) : Number.POSITIVE_INFINITY;
      if (away < least) [found, least] = [target, away];
    }
    return found;
  };

  const groups = droppableContainers.filter(({ data }) => data.current?.isGroup);
  const ownLevel = levelOf(active);
  const group = groups.some(({ id }) => id === ownLevel)
    ? nearest(groups, (top, bottom) => Math.max(top - middle, middle - bottom, 0))
    : undefined;
  const rows = droppableContainers.filter((target) => levelOf(target) === (group?.id ?? ownLevel));
  const over = nearest(rows, (top, bottom) => Math.abs((top + bottom) / 2 - middle)) ?? group;
  return over ? [{ id: over.id }] : [];
};
