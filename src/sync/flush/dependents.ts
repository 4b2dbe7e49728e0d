import type { SyncOp } from "../syncOp";

/** The queue without the operations of these unsent records and of all that waits for them. */
export function withoutRecords(
  queue: readonly SyncOp[],
  clientIds: Iterable<string | null>,
): SyncOp[] {
  const gone = new Set(clientIds);
  gone.delete(null);
  const waitsForGone = (op: SyncOp) =>
    gone.has(op.parentClientId) || op.parents.some(({ clientId }) => gone.has(clientId));
  // Parents are created before their children, so one pass reaches every depth.
  for (const op of queue) if (op.type === "create" && waitsForGone(op)) gone.add(op.clientId);
  return queue.filter((op) => !gone.has(op.clientId) && !waitsForGone(op));
}
