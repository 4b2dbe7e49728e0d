import type { ListItem, SharedUser } from "../../state/types";

/** The name of who added an item; the empty text when nobody knows. */
export function itemAuthor(
  { createdBy, createdByUserId }: Pick<ListItem, "createdBy" | "createdByUserId">,
  users: readonly SharedUser[],
): string {
  const user =
    users.find(({ userId }) => userId === createdByUserId) ??
    users.find(({ name }) => name === createdBy);
  return user?.name || createdBy || "";
}
