import type { ShoppingList } from "./types";

function timeOf(date: string | undefined): number {
  return Date.parse(date ?? "") || 0;
}

type Ordered = Pick<ShoppingList, "order" | "fav" | "createdAt" | "serverId">;

/** The order in which lists and recipes are shown: manual order, favourites, newest. */
export function sortLists<Entry extends Ordered>(
  lists: readonly Entry[] | null | undefined,
): Entry[] {
  return (lists ?? [])
    .map((list) => ({
      list,
      order: Number.isFinite(list.order) ? Number(list.order) : 0,
      fav: list.fav ? 0 : 1,
      created: timeOf(list.createdAt),
      serverId: Number(list.serverId ?? 0) || 0,
    }))
    .sort(
      (a, b) =>
        a.order - b.order || a.fav - b.fav || b.created - a.created || b.serverId - a.serverId,
    )
    .map(({ list }) => list);
}
