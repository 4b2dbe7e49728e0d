import { allListsWithBasket } from "../../state/listModel/listRecords";
import type { AppState, BackupBranch } from "../../state/types";
import { kindOf } from "../merge/pendingOps";
import type { SyncOp } from "../syncOp";
import { branchEntities, rowKinds } from "./records";

/**
 * Tells the queued changes that the first merge after a restore replaces: it compares the tree, which
 * holds them, with the account. Deletes, and creates that may have reached the server, have to stay.
 */
export function supersededByRestore(
  state: AppState,
  branches: readonly BackupBranch[] = state.restoredBranches ?? [],
): (op: SyncOp) => boolean {
  const held = new Set<string>();
  for (const branch of branches) {
    const entity = branchEntities[branch];
    for (const record of branch === "lists" ? allListsWithBasket(state) : state[branch]) {
      held.add(`${entity} ${record.id}`);
      for (const { kind, rowsOf } of rowKinds(entity)) {
        for (const row of rowsOf(record)) held.add(`${kind} ${row.id}`);
      }
    }
  }
  return ({ type, entity, clientId, serverId, unanswered }) => {
    const mayBeSent = type === "delete" || (type === "create" && (serverId || unanswered));
    return !mayBeSent && held.has(`${kindOf(entity)} ${clientId}`);
  };
}
