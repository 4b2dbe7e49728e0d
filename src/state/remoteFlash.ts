import { atom, useAtomValue } from "jotai";
import { useMemo } from "react";

/** How long another user's change counts as fresh. */
export const remoteFlashMs = 30_000;

interface ListFlash {
  at: number;
  /** The user who made the change. */
  by: string | null;
}

/** When other users last changed something, by the id of the item or list. */
interface RemoteFlash {
  items: Record<string, number>;
  lists: Record<string, ListFlash>;
}

export const remoteFlashAtom = atom<RemoteFlash>({ items: {}, lists: {} });

interface RemoteChanges {
  items: readonly string[];
  lists: readonly string[];
  by: string | null;
}

/** Marks the records that another user has just changed; the marks expire on a timer. */
export const flashRemoteChangesAtom = atom(
  null,
  (_get, set, { items, lists, by }: RemoteChanges) => {
    const itemIds = items.filter(Boolean);
    const listIds = lists.filter(Boolean);
    if (!itemIds.length && !listIds.length) return;

    const at = Date.now();
    set(remoteFlashAtom, (flash) => ({
      items: marked(flash.items, itemIds, at),
      lists: marked(flash.lists, listIds, { at, by }),
    }));
    setTimeout(() => set(remoteFlashAtom, withoutExpired), remoteFlashMs + 200);
  },
);

function marked<T>(marks: Record<string, T>, ids: string[], mark: T): Record<string, T> {
  if (!ids.length) return marks;
  return { ...marks, ...Object.fromEntries(ids.map((id) => [id, mark])) };
}

/** The same value when nothing has expired, so that subscribers don't re-render. */
function withoutExpired(flash: RemoteFlash): RemoteFlash {
  const now = Date.now();
  const items = Object.entries(flash.items).filter(([, at]) => now - at < remoteFlashMs);
  const lists = Object.entries(flash.lists).filter(([, { at }]) => now - at < remoteFlashMs);
  const unchanged =
    items.length === Object.keys(flash.items).length &&
    lists.length === Object.keys(flash.lists).length;
  return unchanged ? flash : { items: Object.fromEntries(items), lists: Object.fromEntries(lists) };
}

const noFlash: Partial<ListFlash> = {};

/** The last change of a list by another user, while it is fresh. */
export function useRemoteFlash(listId: string): Partial<ListFlash> {
  return useAtomValue(
    useMemo(() => atom((get) => get(remoteFlashAtom).lists[listId] ?? noFlash), [listId]),
  );
}

/** A React key that restarts an element's one-shot highlight; empty when the change is old. */
export function useFlashKey(at: number | null | undefined): string {
  return at && Date.now() - at < remoteFlashMs ? String(at) : "";
}
