/*
 * Shares a shopping list with a family, or takes it back, in a single request. The reply is
 * checked only for being an object, so callers must expect either field to be absent or null.
 */
import type { ServerId } from "../../state/types";
import { isRecord } from "../../utils/isRecord";
import { api } from "../api";
import type { ListDto, SharedUserDto } from "../serverRecords";

export interface ListSharingReply {
  shoppingList?: ListDto | null;
  users?: SharedUserDto[] | null;
}

/** Unsharing without a family id takes the list away from all families. */
export async function shareListWithFamily(
  shoppingListId: ServerId,
  familyId: ServerId,
  shared: boolean,
): Promise<ListSharingReply> {
  const body = { shoppingListId, familyId, shared };
  const reply = await api.post("/api/shopping-lists/ShareListWithFamily", body);
  return isRecord(reply) ? reply : {};
}
