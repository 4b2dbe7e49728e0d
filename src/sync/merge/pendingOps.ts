import { isMissingId } from "../../state/ids";
import type { ServerId } from "../../state/types";
import type { EntityName } from "../entityRegistry";
import { localName } from "../payloads/fields";
import type { SyncOp } from "../syncOp";

export interface SyncedRecord {
  id: string;
  serverId?: ServerId;
}

/** Server ids come as numbers or as strings; records are paired by this string. */
export function serverKey({ serverId }: Pick<SyncedRecord, "serverId">): string | null {
  return isMissingId(serverId) ? null : String(serverId);
}

export function byServerKey<Row extends SyncedRecord>(rows: readonly Row[]) {
  const index = new Map<string | null, Row>(rows.map((row) => [serverKey(row), row]));
  index.delete(null);
  return index;
}

/** The kind of record that an operation acts on: "list" for "listFolder". */
export function kindOf(entity: EntityName): string {
  return /^(list|mapPlace|recipe)(?!Ingredient|Step)/.exec(entity)?.[1] ?? entity;
}

/** The queue, indexed by record. */
export interface PendingOps {
  /** The operations of one record. */
  of(kind: EntityName, record: SyncedRecord): readonly SyncOp[];
  has(entity: EntityName): boolean;
}

export function indexQueue(queue: readonly SyncOp[]): PendingOps {
  const byRecord = new Map<string, SyncOp[]>();
  const entities = new Set<EntityName>();
  for (const op of queue) {
    const key = `${kindOf(op.entity)} ${serverKey(op) ?? `#${op.clientId}`}`;
    const known = byRecord.get(key);
    if (known) known.push(op);
    else byRecord.set(key, [op]);
    entities.add(op.entity);
  }
  return {
    of: (kind, record) =>
      queue.length
        ? [
            ...(byRecord.get(`${kind} #${record.id}`) ?? []),
            ...(byRecord.get(`${kind} ${serverKey(record)}`) ?? []),
          ]
        : queue,
    has: (entity) => entities.has(entity),
  };
}

export function isDeleting(kind: EntityName, record: SyncedRecord, pending: PendingOps): boolean {
  return pending.of(kind, record).some(({ type }) => type === "delete");
}

/** A record that a fetched copy can't be expected to hold yet. */
export function isUnsent(kind: EntityName, record: SyncedRecord, pending: PendingOps): boolean {
  return !serverKey(record) || pending.of(kind, record).some(({ type }) => type === "create");
}

/** The local fields that an operation changes. */
function changedFields({ type, entity, payload }: SyncOp): string[] {
  if (type === "delete" || entity.endsWith("Restore")) return ["deletedAt"];
  if (entity === "listOrder") return ["order"];
  return type === "update" ? Object.keys(payload).map(localName) : [];
}

/** The fields of a record whose changes the server hasn't seen yet, as the device has them. */
export function pendingFields<Row extends SyncedRecord>(
  kind: EntityName,
  record: Row,
  pending: PendingOps,
): Partial<Row> {
  const names = pending.of(kind, record).flatMap(changedFields) as (keyof Row)[];
  return Object.fromEntries(names.map((name) => [name, record[name]])) as Partial<Row>;
}
