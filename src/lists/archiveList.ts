import { announceBadges } from "../insights/announceBadges";
import { perform, type Result } from "./perform";
import { archiveList as archive } from "./rules/archiveList";

/**
 * Moves a list into the purchase history. Not one of the `listOperations`, which every start loads:
 * it needs the rules of the budget and the badges.
 */
export function archiveList(listId: string): Result {
  const result = perform((state) => archive(state, listId, new Date()));
  if (!result.ok) return result;
  announceBadges(result.newBadges);
  return { ok: true };
}
