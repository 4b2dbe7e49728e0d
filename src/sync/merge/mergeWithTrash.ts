import type { MergeContext, MergeOne } from "./mergeRecords";
import { byServerKey, isUnsent, kindOf, type SyncedRecord, serverKey } from "./pendingOps";

type Kind = "list" | "recipe" | "mapPlace";
type Place = "live" | "trash";

interface Trashable extends SyncedRecord {
  deletedAt?: string;
}

/**
 * Merges the live records and the trash of one kind together: a record keeps its local id and
 * fields when it moves between them. What is missing counts as gone only if neither request failed.
 */
export function mergeWithTrash<Row extends Trashable>(
  kind: Kind,
  local: Record<Place, readonly Row[]>,
  server: Record<Place, readonly Row[] | undefined>,
  context: MergeContext,
  mergeOne: MergeOne<Row>,
): Record<Place, Row[]> {
  const partners = byServerKey([...local.live, ...local.trash]);
  const fetched = byServerKey([...(server.live ?? []), ...(server.trash ?? [])]);

  const isComplete = Boolean(server.live && server.trash);
  const places = new Map<string | null, Place>();
  for (const place of ["live", "trash"] as const) {
    const kept = local[place].filter(
      (row) =>
        !fetched.has(serverKey(row)) && (!isComplete || isUnsent(kind, row, context.pending)),
    );
    for (const row of [...(server[place] ?? []), ...kept]) places.set(serverKey(row), place);
  }
  places.delete(null);
  replayQueue(kind, places, context);

  const merged: Record<Place, Row[]> = { live: [], trash: [] };
  for (const [key, place] of places) {
    const partner = partners.get(key);
    const serverRow = fetched.get(key);
    const row = serverRow ? mergeOne(partner, serverRow, context) : partner;
    const deletedAt = place === "trash" ? (row?.deletedAt ?? partner?.deletedAt) : undefined;
    // An archived list is deleted without passing through this device's trash.
    if (!row || (place === "trash" && !deletedAt)) continue;
    merged[place].push(row.deletedAt === deletedAt ? row : { ...row, deletedAt });
  }
  return {
    live: [...merged.live, ...local.live.filter((row) => !serverKey(row))],
    trash: [...merged.trash, ...local.trash.filter((row) => !serverKey(row))],
  };
}

/** Moves the records to where the server will have them once the queue is sent. */
function replayQueue(kind: Kind, places: Map<string | null, Place>, { pending }: MergeContext) {
  for (const op of pending.queue) {
    if (kindOf(op.entity) !== kind) continue;
    const key = serverKey(op);
    if (op.entity === `${kind}Trash`) {
      for (const [other, place] of places) if (place === "trash") places.delete(other);
    } else if (op.entity === `${kind}Restore`) {
      if (key) places.set(key, "live");
    } else if (op.type === "delete") {
      if (op.entity === kind && places.has(key)) places.set(key, "trash");
      else places.delete(key);
    }
  }
}
