import { childItems } from "../../state/listModel/itemTree";
import type { ListItem, RemovedEntry } from "../../state/types";

interface Removal {
  id: string;
  /** The removed item first, then its descendants. */
  items: readonly ListItem[];
  at: number;
}

/** Builds an entry of a list's removed-items history. */
export function makeTrashEntry({ id, items, at }: Removal): RemovedEntry {
  return {
    id,
    removedAt: at,
    rootId: items[0]?.id ?? null,
    items: items.map(({ serverId: _, removedAt: __, ...item }) => item),
  };
}

export function trashEntryRoot(entry: RemovedEntry): ListItem | null {
  return entry.items.find((item) => item.id === entry.rootId) ?? entry.items[0] ?? null;
}

export function trashEntryChildCount(entry: RemovedEntry): number {
  return Math.max(0, entry.items.length - 1);
}

/** The rows with each parent before its children; a row whose parent is missing starts a tree. */
export function parentsFirst(rows: readonly ListItem[]): ListItem[] {
  const ids = new Set(rows.map((row) => row.id));
  const rooted = rows.map((row) =>
    row.parentId && !ids.has(row.parentId) ? { ...row, parentId: null } : row,
  );
  const walk = (parentId: string | null): ListItem[] =>
    childItems(rooted, parentId).flatMap((row) => [row, ...walk(row.id)]);
  return walk(null);
}
