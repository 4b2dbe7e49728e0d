/** Lays queued updates over a record from the server, so that unsent changes stay visible. */

import type { EntityName } from "../entityRegistry";
import { localFields, type Payload } from "../payloads/fields";
import { localItemFields } from "../payloads/lists";
import type { SyncOp } from "../syncOp";
import type { PendingOps, SyncedRecord } from "./pendingOps";

function fieldsOf(op: SyncOp, record: SyncedRecord): Payload {
  switch (op.entity) {
    case "item":
      return localItemFields(op.payload, record, op.createdAt);
    case "listOrder":
      return { order: Number(op.payload.sortOrder) || 0 };
    case "listFolder":
    case "recipeFolder":
      return { folderId: op.parentClientId };
    default:
      return localFields(op.payload);
  }
}

/** The record with all its queued updates, in their order. Without any it is the same object. */
export function withPendingUpdates<Row extends SyncedRecord>(
  kind: EntityName,
  record: Row,
  pending: PendingOps,
): Row {
  let updated = record;
  for (const op of pending.of(kind, record)) {
    if (op.type === "update") updated = { ...updated, ...fieldsOf(op, updated) };
  }
  return updated;
}
