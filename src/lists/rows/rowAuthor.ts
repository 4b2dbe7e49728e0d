import type { ListItem, SharedUser } from "../../state/types";

export type RowAuthor = Pick<SharedUser, "name" | "avatar">;

/** Who added an item of a shared list; null for what the user has added. */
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
  // The server knows the author, and it is none of the others.
  return createdByUserId && sharedUsers.length ? null : { name: createdBy };
}
