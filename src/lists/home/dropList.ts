import type { ShoppingList } from "../../state/types";
import { folderOfShelf, type HomeGroups, listsOnShelf, type Shelf } from "./homeGroups";

export interface Drop {
  list: ShoppingList;
  /** Null for the hero, which is on no shelf. */
  from: Shelf | null;
  to: Shelf;
  /** The card under the pointer; null over a folder's heading or free space. */
  over: string | null;
}

export interface DropResult {
  folderId: string | null;
  /** The ids of the whole shelf in their new order. */
  order: string[];
}

/** Resolves a drop. Null when it isn't allowed. */
export function dropList(groups: HomeGroups, { list, from, to, over }: Drop): DropResult | null {
  if (to === "done" && from !== "done") return null;
  if (to === "root" && from === "done") return null;
  const folderId = folderOfShelf(to);
  if (folderId && list.sharedBy) return null;
  if (list.locked && (list.folderId || null) !== folderId) return null;

  const ids = listsOnShelf(groups, to).map(({ id }) => id);
  const target = over === null ? -1 : ids.indexOf(over);
  const order = ids.filter((id) => id !== list.id);
  // Within a shelf the card takes the target's index; from another shelf it goes before it.
  order.splice(target < 0 ? order.length : target, 0, list.id);
  return { folderId, order };
}

/** The list that becomes active after the hero was dragged onto a shelf. */
export function nextHero(
  lists: readonly ShoppingList[],
  groups: HomeGroups,
  hero: ShoppingList,
  { order }: DropResult,
  to: Shelf,
): string | undefined {
  const open = to === "root" ? order : groups.root.map(({ id }) => id);
  return [...open, ...lists.map(({ id }) => id)].find((id) => id !== hero.id);
}
