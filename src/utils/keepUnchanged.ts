import { isRecord } from "./isRecord";
import { sameElements } from "./sameElements";

/**
 * Structural sharing: `next`, with every part that equals its counterpart in `previous` replaced by
 * that counterpart. Array entries are matched by `id`, else by position. A missing key equals
 * `undefined`, as it does in JSON.
 */
export function keepUnchanged<Value>(previous: unknown, next: Value): Value {
  if (previous === next) return next;
  if (Array.isArray(previous) && Array.isArray(next)) return keepEntries(previous, next) as Value;
  if (!isRecord(previous) || !isRecord(next)) return next;

  const shared: Record<string, unknown> = {};
  let isSame = true;
  for (const key in next) {
    shared[key] = keepUnchanged(previous[key], next[key]);
    isSame &&= shared[key] === previous[key];
  }
  for (const key in previous) isSame &&= key in next || previous[key] === undefined;
  return (isSame ? previous : shared) as Value;
}

const idOf = (entry: unknown) => (isRecord(entry) ? entry.id : undefined);

function keepEntries(previous: unknown[], next: unknown[]): unknown[] {
  let byId: Map<unknown, unknown> | undefined;
  const shared = next.map((entry, position) => {
    const id = idOf(entry);
    if (id === idOf(previous[position])) return keepUnchanged(previous[position], entry);
    byId ??= new Map(previous.map((other) => [idOf(other), other]));
    return keepUnchanged(byId.get(id), entry);
  });
  return sameElements(previous, shared) ? previous : shared;
}
