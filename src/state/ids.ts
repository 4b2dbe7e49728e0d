/** An id made on the device: what kind of record it is, when it was made, and four random digits. */
export function newClientId(prefix = "x"): string {
  const random = Math.random().toString(36).slice(2, 6).padEnd(4, "0");
  return prefix + Date.now().toString(36) + random;
}

const missingIds: ReadonlySet<unknown> = new Set(["", "srv-undefined", "srv-0", 0, "0"]);

export function isMissingId(id: unknown): boolean {
  return id == null || missingIds.has(id);
}
