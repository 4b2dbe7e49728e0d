import { sameElements } from "../../utils/sameElements";
import type { ListItem } from "../types";

/** The items of a list, of every depth. Each change makes a new array; none is changed in place. */
export type Items = readonly ListItem[] | null | undefined;

interface ItemTree {
  byId: ReadonlyMap<string, ListItem>;
  /** The items that can be seen, by parent and in the user's order; null holds the top level. */
  levels: ReadonlyMap<string | null, readonly ListItem[]>;
  seen: ReadonlySet<ListItem>;
  live: readonly ListItem[];
}

const noItems: readonly ListItem[] = [];
const trees = new WeakMap<readonly ListItem[], ItemTree>();
/** The levels of the tree planted last: those that a change leaves alone stay the same arrays. */
let lastLevels: ItemTree["levels"] = new Map();

function treeOf(items: Items): ItemTree {
  const rows = items ?? noItems;
  let tree = trees.get(rows);
  if (!tree) {
    tree = plantTree(rows);
    trees.set(rows, tree);
    lastLevels = tree.levels;
  }
  return tree;
}

function plantTree(rows: readonly ListItem[]): ItemTree {
  const byId = new Map<string, ListItem>();
  const byParent = new Map<string | null, ListItem[]>();
  for (const row of rows) {
    if (byId.has(row.id)) continue;
    byId.set(row.id, row);
    if (!isLiveItem(row)) continue;
    const parentId = row.parentId ?? null;
    const siblings = byParent.get(parentId);
    if (siblings) siblings.push(row);
    else byParent.set(parentId, [row]);
  }

  // Rows under a removed or missing parent are drawn nowhere, so nothing may count them.
  const levels = new Map<string | null, readonly ListItem[]>();
  const seen = new Set<ListItem>();
  const parents: (string | null)[] = [null];
  for (const parentId of parents) {
    const siblings = byParent.get(parentId);
    if (!siblings) continue;
    siblings.sort(compareItemOrder);
    const last = lastLevels.get(parentId) ?? noItems;
    levels.set(parentId, sameElements(last, siblings) ? last : siblings);
    for (const item of siblings) {
      seen.add(item);
      parents.push(item.id);
    }
  }
  return { byId, levels, seen, live: rows.filter((row) => seen.has(row)) };
}

export function isLiveItem(item: ListItem): boolean {
  return !item.removedAt;
}

/** The items that the user can see, in the order of the array. */
export function liveItems(items: Items): readonly ListItem[] {
  return treeOf(items).live;
}

/** The item with that id, removed or not. */
export function itemById(items: Items, id: string | null | undefined): ListItem | null {
  return (id && treeOf(items).byId.get(id)) || null;
}

export function liveItemById(items: Items, id: string | null | undefined): ListItem | null {
  const item = itemById(items, id);
  return item && treeOf(items).seen.has(item) ? item : null;
}

const idOrder = new Intl.Collator("cs");

export function compareItemOrder(a: ListItem, b: ListItem): number {
  return (
    (a.sortOrder ?? 0) - (b.sortOrder ?? 0) ||
    Number(a.serverId ?? 0) - Number(b.serverId ?? 0) ||
    idOrder.compare(a.id, b.id)
  );
}

/** One level in the user's order: what stands under the parent, or the top level. */
export function childItems(items: Items, parentId?: string | null): readonly ListItem[] {
  return treeOf(items).levels.get(parentId ?? null) ?? noItems;
}

/** Everything live under an item; each child stands after its own descendants. */
export function descendantItems(items: Items, itemId: string): ListItem[] {
  return childItems(items, itemId).flatMap((child) => [...descendantItems(items, child.id), child]);
}
