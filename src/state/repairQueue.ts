import { isRecord } from "../utils/isRecord";

/** Drops damaged operations of the stored sync queue: one alone would keep all others from being sent. */
export function repairQueue(stored: unknown): unknown {
  if (!Array.isArray(stored)) return stored;
  return stored.flatMap((op) => {
    if (!isRecord(op) || !op.id || !op.type || !op.entity || !isRecord(op.payload)) return [];
    return { ...op, parents: Array.isArray(op.parents) ? op.parents : [] };
  });
}
