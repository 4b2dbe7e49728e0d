import { serverIdOf } from "../state/listModel/listRecords";
import type { Folder, ServerId } from "../state/types";
import { makeSyncOp, type SyncOp } from "./syncOp";

interface Known {
  id: string;
  serverId?: ServerId;
}

/** An operation of a record that exists. With an empty payload there is none. */
export function recordOp(
  type: "update" | "delete",
  entity: SyncOp["entity"],
  record: Known,
  payload?: SyncOp["payload"],
): SyncOp[] {
  if (payload && !Object.keys(payload).length) return [];
  const serverId = serverIdOf(record);
  return [makeSyncOp({ type, entity, clientId: record.id, serverId, payload })];
}

/** Files a list or recipe in a folder, or in none. Waits for the server id of a new folder. */
export function folderOp(
  entity: "listFolder" | "recipeFolder",
  record: Known,
  folderId: string | null,
  folders: readonly Folder[],
): SyncOp {
  return makeSyncOp({
    type: "update",
    entity,
    clientId: record.id,
    serverId: serverIdOf(record),
    parentClientId: folderId,
    parentField: "folderId",
    payload: { folderId: serverIdOf(folders.find(({ id }) => id === folderId)) },
  });
}

type ClearFlag = `clear${string}`;

/** What a patch changes on the device. Its clear flags are for the server alone. */
export function withoutClearFlags<Patch extends { clearRemindRepeatUntil?: boolean }>(
  patch: Patch,
): Omit<Patch, ClearFlag> {
  const fields = Object.entries<unknown>(patch).filter(([key]) => !/^clear[A-Z]/.test(key));
  // The only flag that comes without the null value beside it.
  if (patch.clearRemindRepeatUntil) fields.push(["remindRepeatUntil", null]);
  return Object.fromEntries(fields) as Omit<Patch, ClearFlag>;
}
