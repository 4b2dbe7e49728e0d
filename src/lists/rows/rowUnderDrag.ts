import type { CollisionDetection, DroppableContainer } from "@dnd-kit/core";

/** Marks a droppable as a category section. */
export const groupData = { isGroup: true };

/** The id of a row's sortable context: its group, or the parent of a sub-item. */
const levelOf = ({ data }: Pick<DroppableContainer, "data">) => data.current?.sortable?.containerId;

/**
 * Collision detection by the dragged row's centre: the nearest row of the nearest group, or that
 * group itself when it shows no rows. A sub-item only collides with its siblings.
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
