import { childItems, type Items, liveItemById } from "../../state/listModel/itemTree";
import type { ListItem } from "../../state/types";

/** New ticks, by item id. */
export type Checks = Map<string, boolean>;

/**
 * A parent is ticked exactly when everything under it is. Adds what that changes, from the given
 * parent upwards, to the ticks that are already decided.
 */
export function propagateParentChecks(
  items: Items,
  parentId: string | null | undefined,
  checks: Checks = new Map(),
): Checks {
  const isChecked = (item: ListItem) => checks.get(item.id) ?? Boolean(item.checked);
  for (
    let parent = liveItemById(items, parentId);
    parent;
    parent = liveItemById(items, parent.parentId)
  ) {
    const children = childItems(items, parent.id);
    const checked = children.every(isChecked);
    if (!children.length || checked === isChecked(parent)) break;
    checks.set(parent.id, checked);
  }
  return checks;
}

export function withChecks(items: ListItem[], checks: Checks): ListItem[] {
  if (!checks.size) return items;
  return items.map((item) => {
    const checked = checks.get(item.id);
    return checked === undefined || checked === Boolean(item.checked) ? item : { ...item, checked };
  });
}
