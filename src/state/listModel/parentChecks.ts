import type { ListItem } from "../types";
import { itemTree } from "./itemTree";
import { type Checks, rowChecks } from "./rowChecks";

export const { propagateParentChecks, cascadeRowCheck } = rowChecks(itemTree);

export function withChecks(items: ListItem[], checks: Checks): ListItem[] {
  if (!checks.size) return items;
  return items.map((item) => {
    const checked = checks.get(item.id);
    return checked === undefined || checked === Boolean(item.checked) ? item : { ...item, checked };
  });
}

/**
 * Ticks each parent exactly when all its children are ticked. Every device decides this for itself
 * from the children that it has, and sends nothing, so two can't go on correcting each other.
 */
export function withParentChecks(items: ListItem[]): ListItem[] {
  const checks: Checks = new Map();
  for (const parentId of new Set(items.map((item) => item.parentId))) {
    propagateParentChecks(items, parentId, checks);
  }
  return withChecks(items, checks);
}
