let drawnAt = 0;
const drawn = new Set<string>();

/** An id made on the device: what kind of record it is, when it was made, and four random digits. */
export function newClientId(prefix = "x"): string {
  const now = Date.now();
  if (now !== drawnAt) {
    drawnAt = now;
    drawn.clear();
  }
  // One action may make a thousand records in a millisecond, and some draws come out alike.
  let random: string;
  do random = Math.random().toString(36).slice(2, 6).padEnd(4, "0");
  while (drawn.has(random));
  drawn.add(random);
  return prefix + now.toString(36) + random;
}

/** When an id of `newClientId` was made, in ms; null for any other id. */
export function clientIdTime(id: string, prefix: string): number | null {
  const time = id.startsWith(prefix) && /^([0-9a-z]{8})[0-9a-z]{4}$/.exec(id.slice(prefix.length));
  return time ? Number.parseInt(time[1]!, 36) : null;
}

const missingIds: ReadonlySet<unknown> = new Set(["", "srv-undefined", "srv-0", 0, "0"]);

export function isMissingId(id: unknown): boolean {
  return id == null || missingIds.has(id);
}
