export const trashRetentionDays = 30;
/** An entry with fewer days left is highlighted. */
export const urgentDays = 7;
const dayMs = 86_400_000;

export interface Trashed {
  deletedAt?: string | null;
}

/** When an entry expires. Null without a valid date: it then never does. */
export function trashExpiryOf({ deletedAt }: Trashed): number | null {
  const deleted = Date.parse(deletedAt ?? "");
  return Number.isNaN(deleted) ? null : deleted + trashRetentionDays * dayMs;
}

export function trashDaysLeft(entry: Trashed, now = Date.now()): number {
  const expiry = trashExpiryOf(entry);
  return expiry === null ? trashRetentionDays : Math.max(0, Math.ceil((expiry - now) / dayMs));
}

export function isTrashExpired(entry: Trashed, now = Date.now()): boolean {
  const expiry = trashExpiryOf(entry);
  return expiry !== null && expiry <= now;
}

export function newestFirst<Entry extends Trashed>(entries: readonly Entry[]): Entry[] {
  const at = (entry: Entry) => entry.deletedAt ?? "";
  return entries.toSorted((a, b) => (at(a) < at(b) ? 1 : at(a) > at(b) ? -1 : 0));
}
