let lastMs = 0;
const usedSuffixes = new Set<string>();

/** A client-side id: the prefix, the time in base 36 and four random characters. */
export function newClientId(prefix = "x"): string {
  const now = Date.now();
  if (now !== lastMs) {
    lastMs = now;
    usedSuffixes.clear();
  }
  // One action may create a thousand records in a millisecond, so random suffixes can collide.
  let random: string;
  do random = Math.random().toString(36).slice(2, 6).padEnd(4, "0");
  while (usedSuffixes.has(random));
  usedSuffixes.add(random);
  return prefix + now.toString(36) + random;
}

/** The timestamp in an id from `newClientId`; null for any other id. */
export function clientIdTime(id: string, prefix: string): number | null {
  const time = id.startsWith(prefix) && /^([0-9a-z]{8})[0-9a-z]{4}$/.exec(id.slice(prefix.length));
  return time ? Number.parseInt(time[1]!, 36) : null;
}

const missingIds: ReadonlySet<unknown> = new Set(["", "srv-undefined", "srv-0", 0, "0"]);

export function isMissingId(id: unknown): boolean {
  return id == null || missingIds.has(id);
}
