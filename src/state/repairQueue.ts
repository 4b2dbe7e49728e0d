import { isRecord } from "../utils/isRecord";
import { clearedField, isClearFlag } from "./clearFlags";

/** To clear these, updates have also set their fields to null. */
const flagsBesideNull = ["clearPlace", "clearRemindAt", "clearTimeMinutes", "clearServings"];

/** Older versions left the flag in an update when the field was set again, which emptied it. */
function withoutStaleFlags(payload: Record<string, unknown>): Record<string, unknown> {
  const names = Object.keys(payload);
  const isStale = (flag: string, position: number) =>
    isClearFlag(flag) &&
    payload[clearedField(flag)] != null &&
    (flagsBesideNull.includes(flag) || names.indexOf(clearedField(flag)) > position);
  const stale = names.filter(isStale);
  return stale.length
    ? Object.fromEntries(Object.entries(payload).filter(([name]) => !stale.includes(name)))
    : payload;
}

/**
 * Drops damaged operations of the stored sync queue: one alone would keep all others from being sent.
 * Completes those of older versions, which didn't mark a create that got no answer.
 */
export function repairQueue(stored: unknown): unknown {
  if (!Array.isArray(stored)) return stored;
  return stored.flatMap((op) => {
    if (!isRecord(op) || !op.id || !op.type || !op.entity || !isRecord(op.payload)) return [];
    return {
      ...(op.type === "create" && Boolean(op.lastError) && { unanswered: true }),
      ...op,
      parents: Array.isArray(op.parents) ? op.parents : [],
      payload: withoutStaleFlags(op.payload),
    };
  });
}
