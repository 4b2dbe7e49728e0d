import { isMissingId } from "../ids";
import { basketId, basketSource, demoSource } from "../listConstants";
import type { AppState, ServerId, ShoppingList } from "../types";

type Lists = Pick<AppState, "lists" | "basket">;

/** The main basket, a list, or one in the trash. */
export function findList(
  state: Pick<AppState, "lists" | "basket" | "trash">,
  id: string | null | undefined,
): ShoppingList | null {
  if (!id) return null;
  if (id === basketId) return state.basket;
  const named = (list: ShoppingList) => list.id === id;
  return state.lists.find(named) ?? state.trash.find(named) ?? null;
}

/** The main basket is kept apart from the user's lists; this is all of them. */
export function allListsWithBasket(state: Lists): ShoppingList[] {
  return [...state.lists, state.basket];
}

export function findListByServerId(state: Lists, serverId: ServerId): ShoppingList | null {
  if (isMissingId(serverId)) return null;
  const same = (list: ShoppingList) => String(serverIdOf(list)) === String(serverId);
  return allListsWithBasket(state).find(same) ?? null;
}

export function updateListOrBasket<State extends Lists>(
  state: State,
  listId: string,
  change: (list: ShoppingList) => ShoppingList,
): State {
  return mapAllLists(state, (list) => (list.id === listId ? change(list) : list));
}

/** Replaces the list or main basket with the same id. */
export function replaceList<State extends Lists>(state: State, list: ShoppingList): State {
  return updateListOrBasket(state, list.id, () => list);
}

/** Preserves the identity of `lists`, and of the state, when nothing in them changed. */
export function mapAllLists<State extends Lists>(
  state: State,
  change: (list: ShoppingList) => ShoppingList,
): State {
  const lists = state.lists.map(change);
  const basket = change(state.basket);
  const sameLists = lists.every((list, position) => list === state.lists[position]);
  if (sameLists && basket === state.basket) return state;
  return { ...state, lists: sameLists ? state.lists : lists, basket };
}

export function serverIdOf(record: { serverId?: ServerId } | null | undefined): ServerId {
  return isMissingId(record?.serverId) ? null : (record?.serverId ?? null);
}

/**
 * Unused, kept as API: whether the user made the list. Demos, copies of the main basket and lists
 * shared by someone else don't count.
 * @public
 */
export function isOwnList(list: ShoppingList | null | undefined): boolean {
  if (!list || list.sharedBy) return false;
  return ![demoSource, basketSource].includes((list.source ?? "").toLowerCase());
}

export function isBasketSourceList(list: Pick<ShoppingList, "source" | "sharedBy">): boolean {
  return list.source === basketSource && !list.sharedBy;
}

/** For lists and recipes alike. */
export function isSharedWithFamily(
  record: { familyIds?: ServerId[] },
  familyId: ServerId,
): boolean {
  return (record.familyIds ?? []).some((id) => String(id) === String(familyId));
}

export function isMainBasket(list: Pick<ShoppingList, "id">): boolean {
  return list.id === basketId;
}
