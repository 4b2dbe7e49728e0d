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
