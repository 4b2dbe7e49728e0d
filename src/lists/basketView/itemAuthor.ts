import type { ListItem, SharedUser } from "../../state/types";

/** The name of an item's author; empty when unknown. */
export function itemAuthor(
  { createdBy, createdByUserId }: Pick<ListItem, "createdBy" | "createdByUserId">,
  users: readonly SharedUser[],
): string {
  const user =
    users.find(({ userId }) => userId === createdByUserId) ??
    users.find(({ name }) => name === createdBy);
  return user?.name || createdBy || "";
}
