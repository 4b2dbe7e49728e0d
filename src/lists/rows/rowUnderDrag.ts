import type {
  CollisionDetection,
  DroppableContainer,
  KeyboardCoordinateGetter,
} from "@dnd-kit/core";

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

/**
 * Where the arrow keys take a dragged row: onto the next row of its own group, or between the rows
 * of another one.
 */
export const nextRowPlace: KeyboardCoordinateGetter = (event, { context }) => {
  const { active, collisionRect, droppableRects, droppableContainers } = context;
  const step = { ArrowUp: -1, ArrowDown: 1 }[event.code];
  if (!step || !active || !collisionRect) return;
  event.preventDefault();

  const containers = droppableContainers.getEnabled();
  const filledGroups = new Set(containers.map(levelOf));
  const ownLevel = levelOf(active);
  const groups = containers.filter(({ data }) => data.current?.isGroup).map(({ id }) => id);
  const changesGroup = groups.includes(ownLevel);
  const places = containers.flatMap((target) => {
    const rect = droppableRects.get(target.id);
    const level = levelOf(target);
    if (!rect || filledGroups.has(target.id)) return [];
    if (level === ownLevel) return (rect.top + rect.bottom) / 2;
    const isOther = changesGroup && (groups.includes(target.id) || groups.includes(level));
    return isOther ? [rect.top + 1, rect.bottom - 1] : [];
  });

  const { height } = collisionRect;
  const middle = collisionRect.top + height / 2;
  // Nearer than that is the gap between two rows that the dragged one is already in.
  const ways = places.map((place) => step * (place - middle)).filter((way) => way > height / 4);
  if (ways.length === 0) return;
  return { x: collisionRect.left, y: collisionRect.top + step * Math.min(...ways) };
};
