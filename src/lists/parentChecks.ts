import type { ListItem } from "../state/types";
import { childItems, type Items, liveItemById } from "./itemTree";

/** What a parent's tick has to become; null when it may stay, as without children. */
export function parentCheckFor(
  parent: ListItem | null | undefined,
  children: readonly Pick<ListItem, "checked">[],
): boolean | null {
  if (!parent || !children.length) return null;
  const checked = children.every((child) => child.checked);
  return checked === Boolean(parent.checked) ? null : checked;
}

/**
 * A parent is ticked exactly when everything under it is. Gives the ancestors that have to change
 * for that, from the given parent upwards, over ticks that are already `decided`.
 */
export function propagateParentChecks(
  items: Items,
  parentId: string | null | undefined,
  decided: ReadonlyMap<string, boolean> = new Map(),
): Map<string, boolean> {
  const changes = new Map<string, boolean>();
  const withDecided = (item: ListItem) => ({
    checked: changes.get(item.id) ?? decided.get(item.id) ?? item.checked,
  });
  let parent = liveItemById(items, parentId);
  while (parent) {
    const checked = parentCheckFor(parent, childItems(items, parent.id).map(withDecided));
    if (checked === null) break;
    changes.set(parent.id, checked);
    parent = liveItemById(items, parent.parentId);
  }
  return changes;
}
