import type { ListItem, SharedUser } from "../../state/types";

export type RowAuthor = Pick<SharedUser, "name" | "avatar">;

/** The author of an item in a shared list; null for the user's own items. */
export function rowAuthor(
  { createdBy, createdByUserId }: Pick<ListItem, "createdBy" | "createdByUserId">,
  sharedUsers: readonly SharedUser[],
  ownName: string | null | undefined,
): RowAuthor | null {
  if (!createdBy) return null;
  const byId = sharedUsers.find(({ userId }) => userId === createdByUserId);
  if (byId) return byId;
  if (createdBy === ownName) return null;
  const byName = sharedUsers.find(({ name }) => name === createdBy);
  if (byName) return byName;
  // An author id that matches no shared user is the user's own.
  return createdByUserId && sharedUsers.length ? null : { name: createdBy };
}
